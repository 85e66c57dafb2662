import type {Error} from '@/foundation/core/errors';
import type {HttpMethods} from './vocabulary';

type Headers = Record<string, string>;
type MaxRetries = (error: Error) => number;
export type QueryValue = string | number | boolean | null | undefined;

/** One call of the version-8 back office. */
export type CRV8RequestDescriptor = {
  method: `${HttpMethods}`;
  /** Name of the service. */
  api?: string | undefined;
  /** Path under the service and the tenant. */
  query?: string | undefined;
  queryParams?: Record<string, QueryValue> | undefined;
  /** JSON text. */
  body?: string | undefined;
  additionalHeaders?: Headers | undefined;
  /** What the request table adds; for requests with a body each member counts as one of the descriptor. */
  otherParams?: {additionalHeaders?: Headers; secret?: boolean; maxRetries?: MaxRetries} | undefined;
  /** Sent in place of the sign-on's current one. */
  token?: string | undefined;
  useSSOToken?: boolean | undefined;
  /** Keeps address, headers and bodies out of the log. */
  secret?: boolean | undefined;
  /** Milliseconds. */
  timeout?: number | undefined;
  maxRetries?: MaxRetries | undefined;
  /** It changes something, though it is sent like a reading: its answer may be empty. */
  isAction?: boolean | undefined;
  /** Nobody waits for the answer: a failure is not worth a question. */
  isUnattended?: boolean | undefined;
};

/** Calls that never carry a token: by default every path of the service. */
export type PublicEndpoint = {api: string; isQueryPublic?: (query: string) => boolean};
