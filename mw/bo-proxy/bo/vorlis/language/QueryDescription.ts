import type {HttpMethods} from '@/foundation/http';

export type Scalar = string | number | boolean;

/** Entries without a value are not written. */
export type Entries = Readonly<Record<string, Scalar | undefined>>;

/**
 * What a query asks of the resources that it finds. Options (`props`, `filter`, …) hold their text;
 * any other key names a relation and describes what is asked of its members.
 */
export interface QueryDescription {
  [key: string]: Scalar | QueryDescription | undefined;
}

export interface RequestRecord {
  method: HttpMethods;
  body?: string;
  /** A PIN travels in the request or in its answer: neither body may reach a log or a message. */
  secret?: boolean;
  /** It changes nothing: its answer says something. */
  isReading?: boolean;
}
