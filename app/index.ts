import '#/shell/AppEntry'
