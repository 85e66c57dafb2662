import {createServer, type IncomingHttpHeaders, type IncomingMessage, type ServerResponse} from 'node:http';
import {buffer} from 'node:stream/consumers';
import {setTimeout as wait} from 'node:timers/promises';
import type {AddressInfo} from 'node:net';
import {Refusal, Reply} from './http/answers.ts';
import {preflightHeaders} from './http/cors.ts';
import {OperatorRequest} from './http/OperatorRequest.ts';
import type {Handler, Result} from './http/routes.ts';
import {sendReply} from './http/sendReply.ts';
import {staticFile} from './http/staticFiles.ts';
import {acceptSocket, dropSockets} from './query/push.ts';
import {takePlannedAnswer} from './run/plannedAnswers.ts';
import {TestRun, type Settings, type PlannedAnswer} from './run/TestRun.ts';
import {createServices} from './services/services.ts';

export interface OperatorOptions {
  /** 0 takes a free port. */
  port?: number;
  host?: string;
  /** Folder of a browser build to serve from the same origin. */
  static?: string;
  /** The back office with which each run begins. */
  backOffice?: Settings['backOffice'];
}

/** A request as it came over the wire, or would have come. */
interface Incoming {
  method: string;
  /** Path and query. */
  address: string;
  headers: IncomingHttpHeaders;
  body: Buffer;
}

export interface Operator {
  url: string;
  /** Address of a test run of its own; its state exists from the first request on. */
  runUrl(name: string): string;
  close(): Promise<void>;
}

const toReply = (result: Result): Reply => (result instanceof Reply ? result : new Reply(200, result ?? {}));

const refusalReply = (error: unknown) => {
  if (error instanceof Refusal) {
    return new Reply(error.status, error.body);
  }
  console.error(error);
  return new Reply(500, {message: 'The operator failed'});
};

/** Which test run a request belongs to: "/run/NAME/..." or, without that, the shared one. */
const splitRun = (address: string): [name: string, prefix: string, rest: string] => {
  const [, prefix, name] = /^(\/run\/([\w-]+))(?=\/|\?|$)/.exec(address) ?? [];
  return prefix && name ? [name, prefix, address.slice(prefix.length) || '/'] : ['', '', address];
};

const answer = async (request: OperatorRequest, serve: Handler, planned: PlannedAnswer | undefined) => {
  if (planned?.delay) {
    await wait(planned.delay);
  }
  if (planned?.status !== undefined) {
    const {status, body = {}, headers} = planned;
    return new Reply(
      status,
      typeof body === 'string' || (typeof body === 'object' && body) ? body : String(body),
      headers,
    );
  }
  try {
    return toReply(await serve(request));
  } catch (error) {
    return refusalReply(error);
  }
};

/** The operator without its server: a test of many short runs asks it directly. */
export const createOperator = ({
  static: siteFolder,
  backOffice = 'rest',
}: Pick<OperatorOptions, 'static' | 'backOffice'> = {}) => {
  const runs = new Map<string, TestRun>();
  const services = createServices(name => {
    dropSockets(runNamed(name));
    runs.delete(name);
  });
  const runNamed = (name: string) => {
    const run = runs.get(name) ?? new TestRun(name, {backOffice});
    runs.set(name, run);
    return run;
  };

  /** The services first, then the browser build; without one the front door says that somebody is in. */
  const serve: Handler = async request => {
    try {
      return await services(request);
    } catch (error) {
      if (!(error instanceof Refusal) || error.status !== 404 || request.method !== 'GET') {
        throw error;
      }
      const file = siteFolder === undefined ? undefined : await staticFile(siteFolder, request.path);
      if (file) {
        return file;
      }
      if (request.path === '/') {
        return new Reply(200, 'The operator is running.\n', {'Content-Type': 'text/plain; charset=utf-8'});
      }
      throw error;
    }
  };

  return {
    runs,
    runNamed,
    async answer({method, address: whole, headers, body}: Incoming, origin: string) {
      const [name, prefix, address] = splitRun(whole);
      const run = runNamed(name);
      const request = new OperatorRequest(run, method, address, headers, body, `${origin}${prefix}`);
      const planned = takePlannedAnswer(run, request);
      const reply = await answer(request, serve, planned);
      if (!request.path.startsWith('/control')) {
        run.log({
          time: run.now(),
          method,
          address,
          headers,
          body: body.toString('utf8'),
          status: reply.status,
        });
      }
      return {request, reply, isBroken: planned?.broken === true};
    },
  };
};

export const startOperator = async (options: OperatorOptions = {}): Promise<Operator> => {
  const {port = 4010, host = '127.0.0.1'} = options;
  const operator = createOperator(options);

  const handle = async (message: IncomingMessage, response: ServerResponse) => {
    const {headers, url: address = '/'} = message;
    const isHead = message.method === 'HEAD';
    const method = isHead ? 'GET' : (message.method ?? 'GET');
    if (method === 'OPTIONS') {
      response.writeHead(204, preflightHeaders(headers)).end();
      return;
    }
    // Without the slash the page's relative addresses would miss the run.
    if (/^\/run\/[\w-]+$/.test(address)) {
      response.writeHead(302, {Location: `${address}/`}).end();
      return;
    }
    const incoming = {method, address, headers, body: await buffer(message)};
    const {request, reply, isBroken} = await operator.answer(
      incoming,
      `http://${headers.host ?? `${host}:${port}`}`,
    );
    await sendReply(request, response, reply, {isHead, isBroken});
  };

  const server = createServer((message, response) => {
    handle(message, response).catch(error => {
      console.error(error);
      response.destroy();
    });
  });
  server.on('upgrade', (message, socket, head) => {
    const [name, , address] = splitRun(message.url ?? '/');
    acceptSocket(operator.runNamed(name), address, message, socket, head);
  });
  server.keepAliveTimeout = 60_000;
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject).listen(port, host, resolve);
  });
  const {port: takenPort} = server.address() as AddressInfo;
  const url = `http://${host}:${takenPort}`;
  return {
    url,
    runUrl: name => `${url}/run/${name}`,
    close: () =>
      new Promise(resolve => {
        server.close(() => resolve());
        server.closeAllConnections();
        operator.runs.forEach(dropSockets);
      }),
  };
};
