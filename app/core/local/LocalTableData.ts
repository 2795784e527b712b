export const localTableData = {
  async clearAll() {},
  async add(_table: 'user' | 'hope' | 'chanel', _record: object) {},
}
