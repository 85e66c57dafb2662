/**
 * Plays a client against the server over plain HTTP. Each request except the one for a token goes
 * through send(), and bo(), control() and bank() add the prefix and headers of their part of the
 * server. grant() stores the tokens that bo() and refresh() use afterwards, so a test signs in
 * before it calls what needs a session.
 */
const clientMetadata = {
  name: 'ZelvoX',
  version: 'test',
  os: {name: 'Linux', version: '6'},
  device: {type: 'web'},
};

/** For tests: what a client does, with nothing but HTTP requests. */
export class Viewer {
  accessToken: string | undefined;
  refreshToken = '';

  constructor(readonly address: string) {}

  async send(path: string, init: RequestInit = {}) {
    const response = await fetch(this.address + path, init);
    const text = await response.text();
    const isJson = response.headers.get('content-type')?.includes('application/json') ?? false;
    // An error status does not throw; the test reads it from the result. The body is parsed only
    // when the server declares JSON.
    return {status: response.status, headers: response.headers, body: isJson ? JSON.parse(text) : text};
  }

  bo(service: string, path: string, method = 'GET', body?: unknown) {
    return this.send(`/bo/${service}/kavrin/${path}`, {
      method,
      headers: {
        'Content-Type': 'application/json',
        'X-LANGUAGE': 'en',
        'X-USER-DEVICE': 'web',
        ...(this.accessToken === undefined ? {} : {XSSESSION: this.accessToken}),
      },
      ...(body === undefined ? {} : {body: JSON.stringify(body)}),
    });
  }

  post = (service: string, path: string, body?: unknown) => this.bo(service, path, 'POST', body);

  control(path: string, method: string, body?: unknown) {
    return this.send(`/control/${path}`, {
      method,
      headers: {'Content-Type': 'application/json'},
      ...(body === undefined ? {} : {body: JSON.stringify(body)}),
    });
  }

  async grant(fields: Record<string, string>, headers: Record<string, string> = {}) {
    const {body: discovery} = await this.send('/sso/.well-known/openid-configuration');
    // The endpoint is taken as a complete URL from the discovery document, so the address is not
    // put before it.
    const response = await fetch(discovery.token_endpoint, {
      method: 'POST',
      headers: {'Content-Type': 'application/x-www-form-urlencoded', ...headers},
      body: new URLSearchParams({scope: 'openid profile', ...fields}),
    });
    const body = await response.json();
    // An answer without tokens, such as a refused sign-in, leaves the earlier ones in place.
    this.accessToken = body.access_token ?? this.accessToken;
    this.refreshToken = body.refresh_token ?? this.refreshToken;
    return {status: response.status, body};
  }

  signIn = (username: string, password: string) => this.grant({username, password, grant_type: 'password'});
  /**
   * Reads the token at the time of the call, so each refresh uses the one that was stored last.
   */
  refresh = () => this.grant({refresh_token: this.refreshToken, grant_type: 'refresh_token'});

  async addCard(number: string) {
    const {body: card} = await this.bank('cards', {number, expiryMonth: 12, expiryYear: 2040, cvc: '123'});
    // As a string the id fits confirmCard(), which takes it as paymentMethodId.
    return String(card.id);
  }

  private bank = (path: string, body: object) =>
    this.send(`/bank/${path}`, {
      method: 'POST',
      headers: {'Content-Type': 'application/json'},
      body: JSON.stringify(body),
    });

  confirmCard = (clientSecret: string, paymentMethodId: string) =>
    this.bank('confirm-card-payment', {clientSecret, paymentMethodId});
  payAtCounter = (reference: string) => this.bank('pay-at-counter', {reference});

  ticket = (assetId: string) =>
    this.post('playback', 'playback/ticket', {assetId, offline: 'false', clientMetadata});
}
