export const Statis = {
  setPoint(_name: string, _attributes?: object) {},
  setPageStart(_page: string) {},
  setPageEnd(_page: string) {},
}
