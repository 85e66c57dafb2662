import {EventEmitter} from '@/foundation/events';
import type {BOEventPayloads} from './BOEvent';

export type AdapterEvents = EventEmitter<BOEventPayloads>;

type Operations<Area> = {
  [Name in keyof Area as Area[Name] extends (...parameters: never) => unknown ? Name : never]: Area[Name];
};

/** The methods of one area of a back office, to be called without it. */
export const operationsOf = <Area extends object>(area: Area): Operations<Area> => {
  const operations: Record<string, unknown> = {};
  for (let owner: object = area; owner !== Object.prototype; owner = Object.getPrototypeOf(owner)) {
    for (const [name, {value}] of Object.entries(Object.getOwnPropertyDescriptors(owner)))
      if (typeof value === 'function' && name !== 'constructor') operations[name] ??= value.bind(area);
  }
  return operations as Operations<Area>;
};

type Joined<Parts extends readonly object[]> = Parts extends readonly [
  infer First,
  ...infer Rest extends readonly object[],
]
  ? First & Joined<Rest>
  : unknown;

/** All operations of these areas. Of two with the same name one would hide the other, so that is refused. */
export const joinOperations = <Parts extends readonly object[]>(...parts: Parts): Joined<Parts> => {
  const joined: Record<string, unknown> = {};
  for (const part of parts)
    for (const [name, operation] of Object.entries(part)) {
      if (name in joined) throw new TypeError(`Two areas of the back office have an operation "${name}"`);
      joined[name] = operation;
    }
  return joined as Joined<Parts>;
};

/** The class of an adapter whose operations are those that `assemble` puts together for each instance. */
export const composeAdapter = <Offered extends object>(assemble: (events: AdapterEvents) => Offered) =>
  class extends EventEmitter<BOEventPayloads> {
    constructor() {
      super();
      Object.assign(this, assemble(this));
    }
  } as new () => AdapterEvents & Offered;
