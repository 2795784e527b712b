import '#/core/AppEntry'
