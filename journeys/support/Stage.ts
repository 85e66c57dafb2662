import type {Browser, BrowserContextOptions, Page} from 'playwright';
import {startOperator, type Operator} from '@/operator/startOperator';
import {browsers, type BrowserName} from './browsers';
import {buildOnce} from './buildOnce';
import {devices, type Device} from './devices';
import {Visit} from './Visit';

export interface Preparation {
  device?: Device;
  /** Other than the stage's own. */
  browserName?: BrowserName;
  brand?: string;
  /** Laid over the device's browser: its locale, time zone, size. */
  browser?: BrowserContextOptions;
  /** Of the operator. */
  settings?: object;
  /** Sections laid over the client's configuration. */
  configuration?: object;
  /** What the operator's and the page's clocks show when the visit begins. */
  now?: Date;
  /** Runs before the page opens. */
  before?: (visit: Visit) => Promise<unknown>;
  /** The link that the visit begins with, such as "/asset?id=movie-001". */
  link?: string;
}

/** A browser and the local operators that serve it the built application; each visit gets a run of its own. */
export class Stage {
  private readonly operators = new Map<string, Promise<Operator>>();
  private readonly browsers = new Map<BrowserName, Promise<Browser>>();
  private visits: Visit[] = [];
  private runs = 0;

  constructor(
    private readonly builds: string,
    private readonly browserName: BrowserName = 'Chromium',
  ) {}

  async open(preparation: Preparation = {}): Promise<Visit> {
    const {device = 'desktop', brand = 'current', settings, configuration, now} = preparation;
    const operator = await this.operatorOf(devices[device].platform, brand);
    const context = await (
      await this.launch(preparation.browserName)
    ).newContext({...devices[device].browser, ...preparation.browser});
    context.setDefaultTimeout(20_000);
    const visit = new Visit(await context.newPage(), operator.runUrl(`journey-${this.runs++}`), device);
    this.visits.push(visit);
    if (now) {
      await visit.control('PATCH', 'settings', {clockOffset: now.getTime() - Date.now()});
      await context.clock.setSystemTime(now);
    }
    if (settings) await visit.control('PATCH', 'settings', settings);
    if (configuration) await visit.control('PUT', 'configuration', configuration);
    if (device === 'television') {
      const override = await (await fetch(`${visit.url}/zvfd-deploy-override.json`)).text();
      await context.addInitScript(`globalThis.builtInConfiguration = ${override}`);
    }
    await preparation.before?.(visit);
    await visit.enter(preparation.link);
    return visit;
  }

  /** For an application that somebody else serves. */
  async newPage(): Promise<Page> {
    return (await this.launch()).newPage(devices.desktop.browser);
  }

  /** Ends the visits, and answers with the errors that nothing in their pages caught. */
  async clear(): Promise<string[]> {
    const visits = this.visits.splice(0);
    const uncaught = visits.flatMap(visit => visit.uncaught);
    await Promise.all(visits.map(visit => visit.page.context().close()));
    return uncaught;
  }

  async close(): Promise<void> {
    for (const started of [this.browsers, this.operators])
      await Promise.allSettled([...started.values()].map(async each => (await each).close()));
  }

  private launch(name = this.browserName): Promise<Browser> {
    const browser = this.browsers.get(name) ?? browsers[name]();
    this.browsers.set(name, browser);
    return browser;
  }

  private operatorOf(platform: string, brand: string): Promise<Operator> {
    const key = `${platform}-${brand}`;
    const operator =
      this.operators.get(key) ??
      buildOnce(this.builds, platform, brand).then(folder => startOperator({port: 0, static: folder}));
    this.operators.set(key, operator);
    return operator;
  }
}
