import type {IncomingHttpHeaders} from 'node:http';
import type {TestRun} from '../run/TestRun.ts';
import {badRequest} from './answers.ts';

/** One request as the services see it: `path` and `address` begin behind the test run's own prefix. */
export class OperatorRequest {
  params: Record<string, string> = {};

  constructor(
    readonly run: TestRun,
    readonly method: string,
    /** Path and query exactly as they came over the wire. */
    readonly address: string,
    readonly headers: IncomingHttpHeaders,
    readonly body: Buffer,
    /** Where the client reaches this run, without a slash at the end. */
    readonly base: string,
  ) {}

  get path() {
    return this.address.split('?', 1)[0] ?? '';
  }

  private parsedQuery: URLSearchParams | undefined;

  get query() {
    this.parsedQuery ??= readQuery(this.address);
    return this.parsedQuery;
  }

  header(name: string) {
    const value = this.headers[name.toLowerCase()];
    return Array.isArray(value) ? value[0] : value;
  }

  param(name: string) {
    const value = this.params[name];
    if (value === undefined) {
      throw new Error(`This route has no part called ${name}`);
    }
    return value;
  }

  json(): unknown {
    if (!this.header('content-type')?.includes('application/json')) {
      throw badRequest('Content-Type must be application/json');
    }
    try {
      return JSON.parse(this.body.toString('utf8'));
    } catch {
      throw badRequest('The body is not JSON');
    }
  }

  form() {
    if (!this.header('content-type')?.includes('application/x-www-form-urlencoded')) {
      throw badRequest('Content-Type must be application/x-www-form-urlencoded');
    }
    return new URLSearchParams(this.body.toString('utf8'));
  }
}

const readQuery = (address: string) => {
  const start = address.indexOf('?');
  const query = new URLSearchParams(start < 0 ? '' : address.slice(start + 1));
  for (const name of query.keys()) {
    if (name.includes('%')) {
      throw badRequest(`The parameter name "${name}" was escaped twice`);
    }
  }
  return query;
};
