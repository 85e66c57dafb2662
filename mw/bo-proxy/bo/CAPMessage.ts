/** A file that belongs to an alert, such as its sound. */
export class CAPResource {
  uri?: string | undefined;
  derefUri?: string | undefined;

  constructor(
    public description: string,
    public mimeType: string,
  ) {}
}

/** An alert's text in one language. */
export class CAPInfo {
  areasDescriptions: string[] = [];
  resources: CAPResource[] = [];
  params = new Map<string, string>();
  expires?: Date | undefined;

  constructor(
    public language: string,
    public event = '',
    public senderName = '',
    public instruction = '',
    public description = '',
  ) {}
}

/** An emergency alert in the Common Alerting Protocol, reduced to what is shown and played. */
export class CAPMessage {
  infos: CAPInfo[] = [];

  constructor(public id: string) {}
}
