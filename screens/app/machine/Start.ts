/** One start of the application, until the next begins. What waits for an answer or for a person ends with it. */
export class Start extends AbortController {
  /** The login area is shown whatever the configuration says, until somebody signs in. */
  isAfterLogout: boolean;
  /** How often in a row something has stopped it, or those before. */
  delays: number;
  /** A guest's login that has failed is not tried again at once. */
  hasTriedGuest = false;
  /** The last login by hand: the form starts with what a failed one leaves for it. */
  login: Promise<void> | undefined;

  /** After one that was stopped, the next goes on where it was. */
  constructor({isAfterLogout = false, delays = 0}: {isAfterLogout?: boolean; delays?: number} = {}) {
    super();
    this.isAfterLogout = isAfterLogout;
    this.delays = delays;
  }
}
