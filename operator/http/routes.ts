import {notFound, Refusal, type Reply} from './answers.ts';
import type {OperatorRequest} from './OperatorRequest.ts';

/** A plain record is answered as JSON with status 200; nothing is answered as an empty record. */
export type Result = Reply | object | undefined;
export type Handler = (request: OperatorRequest) => Result | Promise<Result>;
/** Keys are "METHOD path"; a part in braces takes any text, "{rest...}" all that follows. */
export type Routes = Record<string, Handler>;

interface Route {
  method: string;
  parts: string[];
  handler: Handler;
}

const isOpen = (part: string | undefined) => part?.startsWith('{') ?? false;

/** Fixed parts go before open ones: "profiles/main" before "profiles/{id}". */
const bySpecificity = (a: Route, b: Route) => {
  const first = a.parts.findIndex((part, index) => isOpen(part) !== isOpen(b.parts[index]));
  return first < 0
    ? b.parts.length - a.parts.length
    : Number(isOpen(a.parts[first])) - Number(isOpen(b.parts[first]));
};

const matchPath = (parts: string[], asked: string[]) => {
  const params: Record<string, string> = {};
  for (const [index, part] of parts.entries()) {
    if (part.endsWith('...}')) {
      params[part.slice(1, -4)] = asked.slice(index).join('/');
      return params;
    }
    const value = asked[index];
    if (value === undefined || (isOpen(part) ? value === '' : value !== part)) {
      return undefined;
    }
    if (isOpen(part)) {
      params[part.slice(1, -1)] = value;
    }
  }
  return parts.length === asked.length ? params : undefined;
};

const decode = (part: string) => {
  try {
    return decodeURIComponent(part);
  } catch {
    throw new Refusal(400, 'The path is badly escaped');
  }
};

export const createRouter = (routes: Routes): Handler => {
  const table = Object.entries(routes)
    .map(([key, handler]): Route => {
      const [method = '', path = ''] = key.split(' ');
      return {method, parts: path.split('/'), handler};
    })
    .toSorted(bySpecificity);

  return request => {
    const asked = request.path.split('/').slice(1);
    let methodMissing = false;
    for (const {method, parts, handler} of table) {
      const params = matchPath(parts, asked);
      if (params && method === request.method) {
        // Rest parts stay as they came: they are addresses of their own, some of them signed.
        const open = parts
          .filter(part => isOpen(part) && !part.endsWith('...}'))
          .map(part => part.slice(1, -1));
        request.params = {
          ...params,
          ...Object.fromEntries(open.map(name => [name, decode(params[name] ?? '')])),
        };
        return handler(request);
      }
      methodMissing ||= params !== undefined;
    }
    throw methodMissing ? new Refusal(405, 'Method not allowed') : notFound(`No such path: ${request.path}`);
  };
};

export const prefixed = (prefix: string, routes: Routes): Routes =>
  Object.fromEntries(
    Object.entries(routes).map(([key, handler]) => [key.replace(' ', ` ${prefix}`), handler]),
  );
