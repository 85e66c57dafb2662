import type {WebSocket} from 'ws';
import type {Account, Profile} from '../accounts/Account.ts';
import {demonstrationAccounts} from '../accounts/demonstration.ts';
import {defaultStationCount} from '../catalogue/stations.ts';

export const defaultSettings = {
  /** Added to the operator's clock, in milliseconds. */
  clockOffset: 0,
  /** Lifetime of access and refresh tokens, in seconds. */
  tokenLifetime: 900,
  refreshTokenLifetime: 30 * 86_400,
  /** How often a refresh token is taken; 0 for any number of times. */
  refreshTokenUses: 0,
  stations: defaultStationCount,
  deviceLimit: 5,
  /** How many devices a customer may remove. */
  deviceRemovalLimit: 10,
  streamLimit: 3,
  /** Above 0: the operator has published its looks anew, under this revision. */
  stylingRevision: 0,
  downloadLimit: 25,
  /** Answer of the location service; it also decides the currency. */
  country: 'PL',
  /** Where the viewer seems to be, for playback and purchases. */
  location: 'allowed' as 'allowed' | 'abroad' | 'proxy',
  autoActivation: true,
  /** Account, address and package; the account alone; or the operator's own page in place of the first. */
  registrationSteps: 'all' as 'all' | 'create' | 'external',
  /** Whether the client may choose between the two back offices of its brand. */
  backOfficeSelection: false,
  /** The page tells its client only where the configuration service is, as an operator's own page does. */
  remoteConfiguration: false,
  liveEventStatus: true,
  /** When the encoders of live streams were last started and stopped, in milliseconds since the epoch; 0 for never. */
  encoderStart: 0,
  encoderStop: 0,
  paymentMethods: ['stripe', 'spinpro', 'adyen'],
  /** How Adyen takes the next payments. */
  adyenResult: 'Authorised' as 'Authorised' | 'Refused' | 'RedirectShopper' | 'IdentifyShopper' | 'Pending',
  /** In which plans are sold besides the country's. */
  currencies: [] as string[],
  /** How long the bank takes to settle an order, in milliseconds. */
  settlementTime: 1000,
  /** Which of its two back offices the operator sends clients to. */
  backOffice: 'rest' as 'rest' | 'query',
  /** What an older query back office would not know, such as "Channel.IsPpv" or "PhraseSearch". */
  lacks: [] as string[],
  /** Seconds by which what can be caught up on begins before its programme. */
  recordingLead: 0,
  /** Minutes. */
  recordingQuota: 6000,
  /** How much a customer may put on the bill. */
  spendingLimit: 100,
};

export type Settings = typeof defaultSettings;

/** How the next requests to a path are answered in place of, or on top of, the real answer. */
export interface PlannedAnswer {
  /** Path behind the run's prefix; "*" stands for anything. */
  path: string;
  method?: string;
  /** A text that the request's body must hold. */
  contains?: string;
  times: number;
  delay?: number;
  status?: number;
  body?: unknown;
  headers?: Record<string, string>;
  /** The connection breaks after half of the body. */
  broken?: boolean;
}

export interface LoggedRequest {
  time: number;
  method: string;
  address: string;
  headers: Record<string, unknown>;
  body: string;
  status: number;
}

export interface Message {
  to: string;
  subject: string;
  /** The code or the token that the message carries. */
  code: string;
  /** Where the letter sends its reader, if anywhere. */
  link?: string;
  accountId: string;
}

const logLimit = 5000;

/** Everything that can change: each test run has its own customers, clock, switches and logs. */
export class TestRun {
  settings: Settings;
  /** Sections of the client's configuration laid over the operator's own. */
  configuration: Record<string, Record<string, unknown>> = {};
  planned: PlannedAnswer[] = [];
  requests: LoggedRequest[] = [];
  messages: Message[] = [];
  beacons: {time: number; path: string; event: string; ad: string; sessionId: string}[] = [];
  analytics: unknown[] = [];
  partnerEvents: unknown[] = [];
  endedSessions = new Set<string>();
  usedRefreshTokens = new Map<string, number>();
  accounts: Account[] = demonstrationAccounts(Date.now());
  redeemedVouchers = new Set<string>();
  /** Fake cards by the id under which the bank knows them. */
  cards = new Map<string, {number: string; brand: string; expiryMonth: number; expiryYear: number}>();
  /** All money that was taken. */
  charges: {orderId: number; amount: number; currency: string}[] = [];
  /** By account: the card whose holder Adyen is asking before it is stored. */
  cardsInQuestion = new Map<string, Record<string, unknown>>();
  /** The texts of the emergency alerts that were pushed, by their instance ids. */
  alerts = new Map<string, Record<string, unknown>[]>();
  /** In which the client last asked for texts. */
  language = 'en';
  sockets = new Set<{customerId: string; cpeId: string; pings: number; socket: WebSocket}>();
  private lastId = 9000;

  constructor(
    readonly name: string,
    settings: Partial<Settings> = {},
  ) {
    this.settings = {...defaultSettings, ...settings};
  }

  now() {
    return Date.now() + this.settings.clockOffset;
  }

  nextId() {
    return ++this.lastId;
  }

  get currency() {
    return this.settings.country === 'US' ? 'USD' : 'EUR';
  }

  accountById(id: string) {
    return this.accounts.find(account => account.id === id);
  }

  accountByLogin(login: string) {
    const wanted = login.trim().toLowerCase();
    return this.accounts.find(({username, email}) =>
      [username, email].some(name => name.toLowerCase() === wanted),
    );
  }

  log(request: LoggedRequest) {
    this.requests.push(request);
    if (this.requests.length > logLimit) {
      this.requests.splice(0, this.requests.length - logLimit);
    }
  }
}

export const mainProfile = (account: Account): Profile => {
  const profile = account.profiles.find(({main}) => main);
  if (!profile) {
    throw new Error(`${account.id} has no main profile`);
  }
  return profile;
};
