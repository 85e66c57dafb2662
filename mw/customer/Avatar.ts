export class Avatar {
  constructor(
    public id: string,
    /** Empty until the avatar has been loaded. */
    public url = '',
    public isDefault = false,
  ) {}

  toString(): string {
    return `Avatar(id: "${this.id}", url: "${this.url}")`;
  }
}
