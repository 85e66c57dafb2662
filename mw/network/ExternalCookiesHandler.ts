/** Where the session keeps the cookies of other sites that it must hand on; the application itself keeps none. */
export class ExternalCookiesHandler {
  constructor(_getDomain: () => string | null | undefined) {}

  getCookie(_name: string): string {
    return '';
  }

  setCookie(_name: string, _value: string): void {}

  clearCookie(_name: string): void {}
}
