/*
 * Turns a Reply into bytes on the wire. The filling step puts the run's base address in place of
 * the placeholders and builds the headers; the sending step compresses, adds the CORS headers and
 * writes. Text is filled before it is compressed, and the length is counted last, since both steps
 * change it.
 */
import type {ServerResponse} from 'node:http';
import {setTimeout as wait} from 'node:timers/promises';
import {promisify} from 'node:util';
import {constants, gzip} from 'node:zlib';
import {here, hereBySocket, type Reply} from './answers.ts';
import {corsHeaders} from './cors.ts';
import type {OperatorRequest} from './OperatorRequest.ts';

const compress = promisify(gzip);
/** Smaller answers fit into one packet as they are. */
const smallestCompressed = 1400;
const isText = (type = '') => /text|json|javascript|xml|mpegurl/.test(type);

interface Manner {
  /** Headers alone were asked for. */
  isHead: boolean;
  /** The connection is to break after half of the body. */
  isBroken: boolean;
}

/** With the operator's own address in its place. */
export const fillReply = ({base}: OperatorRequest, {body, headers}: Reply) => {
  const fill = (text: string) =>
    text.replaceAll(here, base).replaceAll(hereBySocket, base.replace('http', 'ws'));
  // A Buffer is an object too, and without this check it would be written out as JSON.
  const isJson = typeof body === 'object' && !Buffer.isBuffer(body);
  return {
    isJson,
    whole: Buffer.isBuffer(body)
      ? body
      : Buffer.from(fill(typeof body === 'string' ? body : JSON.stringify(body))),
    own: {
      ...(isJson ? {'Content-Type': 'application/json'} : {}),
      'Cache-Control': 'no-store',
      ...Object.fromEntries(Object.entries(headers).map(([name, value]) => [name, fill(value)])),
    },
  };
};

export const sendReply = async (
  request: OperatorRequest,
  response: ServerResponse,
  reply: Reply,
  {isHead, isBroken}: Manner,
) => {
  const {headers} = request;
  const {isJson, whole, own} = fillReply(request, reply);
  // A missing Accept-Encoding becomes the text "undefined", which does not match, so the body
  // stays plain.
  const isCompressed =
    whole.length > smallestCompressed &&
    (isJson || isText(reply.headers['Content-Type'])) &&
    /\bgzip\b/.test(String(headers['accept-encoding']));
  const bytes = isCompressed ? await compress(whole, {level: constants.Z_BEST_SPEED}) : whole;
  // Later entries win: a reply's own headers go over the CORS ones, and the counted length over
  // both.
  response.writeHead(reply.status, {
    ...(isCompressed ? {'Content-Encoding': 'gzip'} : {}),
    ...corsHeaders(headers),
    ...own,
    'Content-Length': bytes.length,
  });
  if (isBroken) {
    response.write(bytes.subarray(0, Math.floor(bytes.length / 2)));
    // Long enough for the first half to leave.
    await wait(20);
    response.destroy();
  } else {
    response.end(isHead ? undefined : bytes);
  }
};
