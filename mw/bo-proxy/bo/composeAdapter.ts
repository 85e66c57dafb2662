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

/** The class of an adapter whose operations are those that `assemble` puts together for each instance. */
export const composeAdapter = <Offered extends object>(assemble: (events: AdapterEvents) => Offered) =>
  class extends EventEmitter<BOEventPayloads> {
    constructor() {
      super();
      Object.assign(this, assemble(this));
    }
  } as new () => AdapterEvents & Offered;
