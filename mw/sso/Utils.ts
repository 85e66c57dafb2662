import {decode, encode} from 'js-base64';

const unescaped = /[A-Za-z0-9@*_+\-./]/;

/** The legacy percent-encoding that the sign-on server expects inside of client credentials. */
const escapeText = (text: string): string =>
  text.replace(/[\s\S]/g, character => {
    if (unescaped.test(character)) return character;
    const code = character.charCodeAt(0);
    const digits = code.toString(16).toUpperCase();
    return code < 256 ? `%${digits.padStart(2, '0')}` : `%u${digits.padStart(4, '0')}`;
  });

export class Utils {
  static createAuthorizationHeader(clientId: string, clientSecret: string): string {
    return `Basic ${encode(`${escapeText(clientId)}:${escapeText(clientSecret)}`)}`;
  }

  static getOstrevaAuthorizationHeader(token: string, tokenClass: string): string {
    return `OstvToken token="${token}" class="${tokenClass}"`;
  }

  /** The claims of a token; its signature is the servers' business. Throws on text that does not decode. */
  static getPayloadFromJWTToken(token: string): Record<string, unknown> {
    const payload = token.split('.')[1];
    return payload ? (JSON.parse(decode(payload)) as Record<string, unknown>) : {};
  }
}
