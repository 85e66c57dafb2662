/*
 * Starts a Chromium as a child process and drives it over a WebSocket with messages of the
 * DevTools protocol. `launch` reads the debugging address from the program's error output, finds
 * the page's socket and returns only when commands can be sent. Every command goes through `call`,
 * which numbers it and keeps a caller that `receive` finds again by that number. Messages about
 * uncaught exceptions arrive on the same socket and gather in `uncaught`. `close` comes last, as
 * it ends the process and deletes its profile.
 */
import {spawn, type ChildProcess} from 'node:child_process';
import {mkdtempSync, writeFileSync} from 'node:fs';
import {rm} from 'node:fs/promises';
import {tmpdir} from 'node:os';
import path from 'node:path';
import {setTimeout as pause} from 'node:timers/promises';
import WebSocket from 'ws';
import {chromiumEnvironment} from '@/testing/chromium';
import {unpackChromium} from '@/testing/unpackChromium';

/**
 * Either a reply, with the `id` of its call and a result or error, or an event, with `method` and
 * `params` but no `id`.
 */
interface Answer {
  id?: number;
  method?: string;
  params?: {exceptionDetails?: ExceptionDetails};
  result?: object;
  error?: {message: string};
}

interface ExceptionDetails {
  text: string;
  exception?: {description?: string};
}

/**
 * Only for keys that write no text. For a key not listed the code is undefined, and JSON leaves it
 * out of the message.
 */
const keyCodes: Record<string, number> = {
  Enter: 13,
  Escape: 27,
  ArrowLeft: 37,
  ArrowUp: 38,
  ArrowRight: 39,
  ArrowDown: 40,
};
const patience = 60_000;
/**
 * The description usually includes the stack; a thrown value that has none leaves only the general
 * text.
 */
const describe = ({exception, text}: ExceptionDetails): string => exception?.description ?? text;

/** A browser that is too old for the driver of the other journeys: this speaks to its developer tools itself. */
export class OldChromium {
  /** Errors that the page did not catch. */
  readonly uncaught: string[] = [];
  /**
   * Calls still waiting for a reply, by number; each entry is removed when its reply arrives.
   */
  private readonly callers = new Map<number, (answer: Answer) => void>();
  private calls = 0;

  /**
   * Private because the socket must be open before anything is sent, which `launch` sees to.
   */
  private constructor(
    private readonly process: ChildProcess,
    private readonly profile: string,
    private readonly socket: WebSocket,
  ) {
    socket.on('message', data => {
      if (data instanceof Buffer) this.receive(JSON.parse(data.toString()));
    });
  }

  /** Such as "67", as the packages are named; or the path of another one. */
  static async launch(version: string): Promise<OldChromium> {
    const profile = mkdtempSync(path.join(tmpdir(), 'old-chromium-'));
    const program = path.isAbsolute(version) ? version : unpackChromium(version);
    const browser = spawn(
      program,
      [
        '--headless',
        '--no-sandbox',
        '--disable-gpu',
        '--autoplay-policy=no-user-gesture-required',
        '--hide-scrollbars',
        '--window-size=1920,1080',
        '--remote-debugging-port=0',
        `--user-data-dir=${profile}`,
        // The newer one opens no page by itself.
        'about:blank',
      ],
      {stdio: ['ignore', 'ignore', 'pipe'], env: chromiumEnvironment()},
    );
    // Port 0 lets the system pick a free one, so host and port are known only from this output. If
    // the program ends before naming them, the output becomes the error; a later exit changes
    // nothing, as the promise is settled.
    const host = await new Promise<string>((resolve, reject) => {
      let output = '';
      browser.stderr.on('data', data => {
        output += data;
        const address = /listening on ws:\/\/([^/]+)/.exec(output)?.[1];
        if (address) resolve(address);
      });
      browser.on('error', reject).on('exit', () => reject(new TypeError(output)));
    });
    // The page may not be listed yet right after the start, so the list is fetched until it is.
    // Other kinds of targets can be in it too, hence the check of the type.
    let address: string | undefined;
    while (!address) {
      const targets: {type: string; webSocketDebuggerUrl: string}[] = await (
        await fetch(`http://${host}/json/list`)
      ).json();
      address = targets.find(({type}) => type === 'page')?.webSocketDebuggerUrl;
    }
    const socket = new WebSocket(address);
    await new Promise(resolve => socket.once('open', resolve));
    const chromium = new OldChromium(browser, profile, socket);
    // Without Runtime enabled no exceptions are reported. Doing it before returning means that
    // `uncaught` covers the first page opened.
    await Promise.all([chromium.call('Page.enable'), chromium.call('Runtime.enable')]);
    return chromium;
  }

  /** The script runs before the page's own. */
  async open(url: string, script: string): Promise<void> {
    // Has to precede the navigation to run in that document. It stays registered, so a second
    // `open` runs both scripts.
    await this.call('Page.addScriptToEvaluateOnNewDocument', {source: script});
    // The reply does not wait for the page to load; use `waitFor` before relying on its content.
    await this.call('Page.navigate', {url});
  }

  /**
   * Waits for a promise and returns its value as plain data, so elements and functions do not come
   * through.
   */
  async evaluate(expression: string): Promise<unknown> {
    const {result, exceptionDetails} = await this.call<{
      result: {value?: unknown};
      exceptionDetails?: ExceptionDetails;
    }>('Runtime.evaluate', {expression, awaitPromise: true, returnByValue: true});
    // An exception in the page comes as a successful reply with details, so `call` does not reject
    // it.
    if (exceptionDetails) throw new TypeError(describe(exceptionDetails));
    return result.value;
  }

  /** Until the expression is true; what it reads may not be there yet. */
  async waitFor(expression: string): Promise<void> {
    const end = Date.now() + patience;
    // Takes an expression, not statements. A promise counts as true at once, being an object.
    // Errors while running mean "not yet", but a syntax error fails immediately, as the `try` is
    // never reached.
    const look = `(() => {try {return Boolean(${expression})} catch (error) {return false}})()`;
    while (!(await this.evaluate(look))) {
      if (Date.now() > end) throw new TypeError(`It never came: ${expression}`);
      await pause(50);
    }
  }

  async press(...keys: string[]): Promise<void> {
    for (const key of keys) {
      // The name serves as `code` too, which holds for the keys listed above; the number is for
      // pages that read `keyCode`.
      const press = {key, code: key, windowsVirtualKeyCode: keyCodes[key]};
      await this.call('Input.dispatchKeyEvent', {type: 'rawKeyDown', ...press});
      await this.call('Input.dispatchKeyEvent', {type: 'keyUp', ...press});
    }
  }

  async type(text: string): Promise<void> {
    for (const key of text) {
      // It is `text` that makes the key write its character into the focused field.
      await this.call('Input.dispatchKeyEvent', {type: 'keyDown', key, text: key});
      await this.call('Input.dispatchKeyEvent', {type: 'keyUp', key});
    }
  }

  async photograph(file: string): Promise<void> {
    const {data} = await this.call<{data: string}>('Page.captureScreenshot');
    writeFileSync(file, data, 'base64');
  }

  async close(): Promise<void> {
    // Listens before the kill so that the exit cannot be missed; the profile is deleted only after
    // it.
    const end = new Promise(resolve => this.process.once('exit', resolve));
    this.socket.close();
    this.process.kill();
    await end;
    // Its helpers may write for another moment.
    await rm(this.profile, {recursive: true, force: true, maxRetries: 20});
  }

  private call<Result extends object>(method: string, params: object = {}): Promise<Result> {
    // Counts from 1, because `receive` takes a missing or zero `id` for an event.
    const id = ++this.calls;
    return new Promise((resolve, reject) => {
      // Registered before sending, so the reply always finds its caller.
      this.callers.set(id, ({result, error}) => {
        this.callers.delete(id);
        if (error) reject(new TypeError(`${method}: ${error.message}`));
        else resolve(result as Result);
      });
      this.socket.send(JSON.stringify({id, method, params}));
    });
  }

  private receive(answer: Answer): void {
    // Replies may come in any order, as the number alone decides whose they are.
    if (answer.id) this.callers.get(answer.id)?.(answer);
    const details = answer.method === 'Runtime.exceptionThrown' && answer.params?.exceptionDetails;
    if (details) this.uncaught.push(describe(details));
  }
}
