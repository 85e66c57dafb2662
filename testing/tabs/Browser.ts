import type {Script} from 'node:vm';
import {here, hereBySocket, Refusal, Reply} from '@/operator/http/answers';
import {OperatorRequest} from '@/operator/http/OperatorRequest';
import type {Handler} from '@/operator/http/routes';
import {createServices} from '@/operator/services/services';
import {TestRun} from '@/operator/run/TestRun';
import {Clock} from './Clock';
import {Tab} from './Tab';

const address = 'http://operator';

/** What becomes of a request on its way. */
export interface Fate {
  /** In place of the operator's answer; a body that is not JSON is a page. */
  status?: number;
  body?: string;
  delay?: number;
  /** The answer never arrives, though the request has. */
  isLost?: boolean;
  /** The request never arrives; `cut` where the browser hears of it. */
  way?: 'silent' | 'cut';
}

export interface Exchange {
  tab: Tab;
  /** Where the request goes; only another operator has an address of its own. */
  path: string;
  sent: string;
  headers: Record<string, string>;
  status: number;
  body: string;
}

export interface Lock {
  owner: Tab;
  run: () => void;
}

/** One browser with its tabs, one store, one clock, and the operator, all in this process. */
export class Browser {
  readonly address = address;
  readonly clock: Clock;
  readonly run: TestRun;
  readonly secrets = new Map<string, string>();
  readonly settings = new Map<string, string>();
  readonly tabs = new Set<Tab>();
  readonly locks = new Map<string, Lock[]>();
  sleeps = 0;
  /** How often the store will refuse to read or write a login. */
  storeFailures = 0;
  /** How often it cannot even be opened. */
  openingFailures = 0;
  /** The viewer allows no site to keep anything. */
  isForgetful = false;
  /** Where the tabs write what they log. */
  console: Partial<Console> = {log() {}, debug() {}, info() {}, warn() {}, error() {}};
  /** Decides on each request. */
  judge: (path: string, body: string) => Fate = () => ({});
  /** When the operator has done what was asked. */
  onRequest: (exchange: Exchange) => void = () => {};
  /** When the tab hears of it. */
  onAnswer: (exchange: Exchange) => void = () => {};
  private readonly services: Handler = createServices(() => {});

  /** `neighbour`: a browser on another device, with the same operator in the same time. */
  constructor(
    readonly script: Script,
    readonly random: () => number,
    neighbour?: Browser,
  ) {
    this.clock = neighbour?.clock ?? new Clock();
    this.run = neighbour?.run ?? new TestRun('history');
  }

  open(): Tab {
    const tab = new Tab(this);
    this.tabs.add(tab);
    return tab;
  }

  /** The whole computer: no connection outlives that. */
  sleep(duration: number): void {
    this.sleeps++;
    this.clock.sleep(duration);
  }

  async answer(method: string, path: string, headers: Record<string, string>, body: string) {
    // Texts take half of the time, and nobody reads them here.
    if (path.includes('/translation/')) return {status: 200, body: '{}', type: 'application/json'};
    this.run.settings.clockOffset = this.clock.now - Date.now();
    const request = new OperatorRequest(this.run, method, path, headers, Buffer.from(body), address);
    let reply: Reply;
    try {
      const result = await this.services(request);
      reply = result instanceof Reply ? result : new Reply(200, result ?? {});
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      reply = new Reply(error.status, error.body);
    }
    const text = typeof reply.body === 'string' ? reply.body : JSON.stringify(reply.body);
    return {
      status: reply.status,
      body: text.replaceAll(here, address).replaceAll(hereBySocket, 'ws://operator'),
      type: reply.headers['Content-Type'] ?? 'application/json',
    };
  }
}
