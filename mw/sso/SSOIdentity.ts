/** Who a back-office request is made for; `get` gives the fields that a request carries. */
export interface SSOIdentity {
  readonly id: string;
  get(): Record<string, string> | string;
}

export class CustomerIdentity implements SSOIdentity {
  constructor(readonly id: string) {}

  get(): {CustomerId: string} {
    return {CustomerId: this.id};
  }
}

export class DeviceIdentity implements SSOIdentity {
  constructor(readonly id: string) {}

  get(): {CpeId: string} {
    return {CpeId: this.id};
  }
}
