/** One of the customer's devices. */
export class Device {
  constructor(
    public id: string,
    public name: string,
    /** The operator's own devices cannot be removed by the customer. */
    public isCustomerManaged = true,
    /** The id by which the back office unregisters the device. */
    public backOfficeId?: string,
  ) {}
}
