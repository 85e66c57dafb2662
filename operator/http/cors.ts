import type {IncomingHttpHeaders} from 'node:http';

/** Exactly what the client may send: a header that is not listed fails in the browser, as it would abroad. */
const allowedHeaders = [
  'Accept',
  'Accept-Language',
  'Authorization',
  'Cache-Control',
  'Content-Type',
  'Crv-Gps-Info',
  'Range',
  'User-Agent',
  'X-Client-Params',
  'X-DEVICE-ID',
  'X-LANGUAGE',
  'X-USER-DEVICE',
  'XSSESSION',
  'x-parental-rating',
  'x-user-account-groups',
  'x-user-domain',
].join(', ');

export const corsHeaders = (headers: IncomingHttpHeaders): Record<string, string> =>
  headers.origin === undefined
    ? {}
    : {
        // That of a page from files is "null", which old browsers do not accept as an answer.
        'Access-Control-Allow-Origin': headers.origin === 'null' ? '*' : headers.origin,
        'Access-Control-Allow-Credentials': 'true',
        'Access-Control-Expose-Headers':
          'Location, Content-Length, Content-Range, Date, WWW-Authenticate, duration',
        Vary: 'Origin',
      };

export const preflightHeaders = (headers: IncomingHttpHeaders): Record<string, string> => ({
  ...corsHeaders(headers),
  'Access-Control-Allow-Methods': 'GET, HEAD, POST, PUT, PATCH, DELETE, OPTIONS',
  'Access-Control-Allow-Headers': allowedHeaders,
  'Access-Control-Max-Age': '600',
});
