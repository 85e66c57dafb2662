/*
 * Invents random histories of a family on several devices, replays them in simulated browsers and
 * reports which rules broke. A seed becomes lines of plain words; play takes them one at a time,
 * acts on the device named and lets the clock run. Each change is entered in the ledger when it
 * begins and when it ends, and after each line the devices are held against it. At the end the
 * network recovers, the devices settle, and a newly opened device serves as the measure for the
 * others. Time and the operator's account come from the first browser.
 */
import type {Script} from 'node:vm';
import type {Profile} from '@/mw/customer/Profile';
import {dice} from '@/operator/catalogue/dice';
import {Browser, type Exchange, type Fate} from '../tabs/Browser';
import type {Tab} from '../tabs/Tab';
import {deeds, profileIds, viewers, type Hand} from './family';
import {Ledger} from './Ledger';

const second = 1000;
const minute = 60 * second;

/**
 * The keys are the words that follow "is answered" in a line, so a new trouble added here is drawn
 * and understood without further changes.
 */
const troubles: Record<string, () => Fate> = {
  well: () => ({}),
  late: () => ({delay: 4 * second}),
  'very late': () => ({delay: 25 * second}),
  'with 503': () => ({status: 503}),
  'not at all': () => ({isLost: true}),
  'by nobody': () => ({way: 'cut'}),
};

/**
 * Milliseconds of the simulated clock. Each key is a complete line, not the end of one.
 */
const pauses: Record<string, number> = {
  'a moment passes': 150,
  'two seconds pass': 2 * second,
  'a minute passes': minute,
  'an hour passes': 60 * minute,
};

const queries = 'the operator takes queries';

/** What a family does on its devices, line by line; the same seed makes the same lines. */
export const inventHistory = (seed: string): string[] => {
  // All choices come from this one sequence. An additional draw anywhere shifts those after it,
  // and a known seed then tells another story.
  const its = dice(seed);
  const {one, whole, chance} = its;
  const devices = ['television', 'tablet', 'phone', 'laptop'].slice(0, whole(2, 4));
  const takesQueries = chance(0.5);
  // A verb of weight 3 stands in the list three times and is drawn that much more often. Recorder
  // verbs are left out unless the operator takes queries.
  const verbs = Object.entries(deeds).flatMap(([verb, {isRecorder, weight = 1}]) =>
    isRecorder && !takesQueries ? [] : Array<string>(weight).fill(verb),
  );
  const invent = (): string => {
    // Three of the eight entries are "well", as the troubles contain it once more, so devices
    // recover often enough for the stricter checks to apply.
    if (chance(0.1)) return `is answered ${one(['well', 'well', ...Object.keys(troubles)])}`;
    // Reached in nine of ten cases, so about 22 of 100 lines are of this kind and about 67 are
    // deeds.
    if (chance(0.25))
      return one(['restarts', 'returns home', 'returns home', 'visits settings', `is for ${one(viewers)}`]);
    const verb = one(verbs);
    return [verb, ...(deeds[verb]?.invent(its) ?? [])].join(' ');
  };
  // The order is binding: the back office is chosen before any device opens, and each device opens
  // before a line makes use of it, since act throws for an unknown name.
  const lines = takesQueries ? [queries] : [];
  for (const device of devices) lines.push(`${device} opens`, `${device} is for ${one(viewers)}`);
  lines.push('two seconds pass');
  for (let left = whole(4, 20); left > 0; left--) {
    lines.push(`${one(devices)} ${invent()}`);
    if (chance(0.7)) lines.push(one(Object.keys(pauses)));
  }
  return lines;
};

interface Device {
  name: string;
  browser: Browser;
  tab: Tab;
  trouble: string;
  /** Since it was opened, or answered in another way. */
  steadySince: number;
  openedAt: number;
  film?: Hand['film'];
  /**
   * Set when a film starts to play and cleared by a restart; checkLimits looks only at devices
   * that have it.
   */
  watching?: {viewerId: string; since: number} | undefined;
}

/**
 * Each name is both a property of the profile and a kind of subject in the ledger, as in
 * "12/uiLanguage".
 */
const settings = [
  'name',
  'isPCEnabled',
  'showAdultContent',
  'ccEnabled',
  'blockUnratedMovies',
  'blockUnratedEvents',
  'uiLanguage',
  'audioLanguage',
  'subtitleLanguage',
  'yearOfBirth',
  'pinState',
] as const;

const limits = ['isPCEnabled', 'showAdultContent', 'blockUnratedMovies'] as const;

/** Plays the lines on several devices of one family, and says which sentences do not hold. */
export class History {
  readonly log: string[] = [];
  /**
   * Later browsers are built upon this one. The family's account is read from its run, and its
   * clock moves the time.
   */
  private readonly first: Browser;
  private readonly devices = new Map<string, Device>();
  private readonly ledger = new Ledger();
  /**
   * Holds kinds only, so a rule broken ten times is reported once; the details of each case are in
   * the log.
   */
  private readonly complaints = new Set<string>();
  /** What somebody wanted to be gone; `true` once the operator has said so. */
  private readonly removed = new Map<string, boolean>();
  /**
   * Grows after each line and never shrinks, so a recording that vanishes without anybody's doing
   * is noticed at the end.
   */
  private readonly recordings = new Set<string>();
  private readonly reads: {tab: Tab; at: number}[] = [];
  private readonly writes: {tab: Tab; profile: string; at: number}[] = [];
  /** Two wrote in the same moment; only the operator could keep them apart. */
  private readonly collided = new Set<string>();

  constructor(
    private readonly script: Script,
    private readonly seed: string,
  ) {
    // The word added to the seed gives the browser a sequence of its own, apart from the one that
    // invented the lines.
    this.first = new Browser(script, dice(`${seed} time`).next);
    Object.assign(this.first.run.settings, {stations: 2, deviceLimit: 9});
    // A short guide: each start loads all of it.
    this.first.run.configuration = {EPG: {EPGPastRange: 1, EPGFutureRange: 1}};
    const [main] = this.account.profiles;
    // All profiles share one Map here, so a consent given in one of them is present in the others.
    for (const profile of this.account.profiles) profile.consents = main?.consents ?? new Map();
  }

  private get account() {
    const account = this.first.run.accountByLogin('anna@kavrin.example');
    if (!account) throw new TypeError('There is no family');
    return account;
  }

  private get now(): number {
    return this.first.clock.now;
  }

  async play(lines: readonly string[]): Promise<string[]> {
    for (const line of lines) {
      this.write(line);
      await this.act(line);
      // A short run after each line lets what it set going proceed before the devices are looked
      // at. Slow answers are still on their way then, which is intended.
      await this.first.clock.run(30);
      for (const {id} of this.account.recordings) this.recordings.add(id);
      for (const device of this.devices.values()) {
        this.checkOwnWord(device);
        this.checkLanguage(device);
        this.checkLimits(device);
      }
    }
    // Settling comes before the final check, since differences are allowed as long as answers are
    // late or lost.
    await this.settle();
    await this.check();
    for (const {tab} of this.devices.values()) tab.close();
    return [...this.complaints];
  }

  private write(text: string): void {
    // Keeps the day of the month and the time down to the millisecond.
    this.log.push(`${new Date(this.now).toISOString().slice(8, 23)} ${text}`);
  }

  private complain(kind: string, details: string): void {
    this.write(`  ! ${kind}: ${details}`);
    this.complaints.add(kind);
  }

  private async act(line: string): Promise<void> {
    // Pauses are compared as whole lines before the split, or "a minute passes" would be looked up
    // as a device called "a".
    const pause = pauses[line];
    if (pause) return this.first.clock.run(pause);
    if (line === queries) {
      this.first.run.settings.backOffice = 'query';
      return undefined;
    }
    // "tablet is answered very late" gives the name "tablet", the verb "is" and the trouble "very
    // late", put together again from the rest. "tablet is for Ben" passes on to use, because its
    // third word is not "answered".
    const [name = '', verb = '', ...words] = line.split(' ');
    if (verb === 'opens' && !words.length) return void (await this.open(name));
    const device = this.devices.get(name);
    if (!device) throw new TypeError(`Nobody has a ${name}`);
    const [how = '', ...rest] = words;
    if (verb === 'is' && how === 'answered') this.answer(device, rest.join(' '));
    else if (verb === 'restarts') this.restart(device);
    else this.use(device, verb, words);
    return undefined;
  }

  private async open(name: string): Promise<Device> {
    const {first, seed, script} = this;
    // The first device takes the browser made in the constructor; the others, the final "new" one
    // included, get their own, tied to it.
    const browser = this.devices.size ? new Browser(script, dice(`${seed} ${name}`).next, first) : first;
    const device: Device = {
      name,
      browser,
      tab: browser.open(),
      trouble: 'well',
      openedAt: this.now,
      steadySince: this.now,
    };
    this.devices.set(name, device);
    // Troubles strike the back office and its queries only. Content and analytics paths below /bo/
    // are answered as usual, so a device can still show its screens.
    const isBackOffice = (path: string) => /^\/(bo\/(?!cms|analytics)|query)/.test(path);
    // Looks up the trouble at each request, so a change made by answer holds from the next one on.
    browser.judge = path => (isBackOffice(path) ? troubles[device.trouble]?.() : undefined) ?? {};
    browser.onRequest = exchange => this.onRequest(exchange);
    await browser.clock.run(2 * second);
    void device.tab.app?.signIn('anna@kavrin.example', 'sunflower');
    await browser.clock.run(2 * second);
    // Only the first device finds the ledger empty. Its profiles are taken down as the beginning,
    // before any deed can have altered them.
    if (!this.ledger.subjects.length)
      for (const profile of device.tab.app?.mw.customer.profiles ?? []) this.noteBeginning(profile);
    return device;
  }

  private answer(device: Device, trouble: string): void {
    // Being told the same trouble again must not restart the steady time, or checks that rely on a
    // long good spell would be skipped.
    if (device.trouble !== trouble) Object.assign(device, {trouble, steadySince: this.now});
  }

  private restart(device: Device): void {
    // The browser stays, and with it what the device has stored and its trouble; the tab and what
    // was playing in it go. The new openedAt limits the device's own word to choices made from now
    // on.
    device.tab.close();
    device.tab = device.browser.open();
    device.openedAt = this.now;
    device.film = undefined;
    device.watching = undefined;
  }

  /** Two that read before either has written undo each other: nobody presses so fast, but a slow network does. */
  private onRequest({tab, path, sent, status}: Exchange): void {
    // A refused request has neither read nor changed anything that could collide.
    if (status >= 400) return;
    // Finds the profile that was written, in either protocol: a body sent to a path ending in
    // /accounts/profiles/12 gives "12", as does a query that names resource 12 and its PCRatings.
    // The same path without a body is a read.
    const [, profile] =
      (sent && /\/accounts\/profiles\/(\d+)$/.exec(path)) ||
      (/resourceId="(\d+)".*"PCRatings"/.exec(sent) ?? []);
    if (!profile) {
      if (/\/accounts\/profiles|="Profiles?"/.test(path + sent)) this.reads.push({tab, at: this.now});
      return;
    }
    // Both may have been on their way for long, and others been read since.
    const read = this.reads.find(each => each.tab === tab && each.at >= this.now - 40 * second);
    const readAt = read?.at ?? this.now;
    const isBetween = (other: {tab: Tab; profile: string; at: number}) =>
      other.tab !== tab && other.profile === profile && other.at >= readAt;
    if (this.writes.some(isBetween)) this.collided.add(profile);
    this.writes.push({tab, profile, at: this.now});
  }

  private use(device: Device, verb: string, words: string[]): void {
    const {app} = device.tab;
    // A device that is still starting, or shows an error, lets the line pass without effect; that
    // is no complaint.
    if (app?.see().state !== 'ready') return;
    const {mw} = app;
    const viewer = mw.customer.currentProfile;
    if (!viewer) return;
    const report = (error: unknown) => this.write(`  ${device.name} ${verb}: ${String(error)}`);
    if (verb === 'returns') return void mw.customer.catchUp(() => true);
    if (verb === 'visits') return void mw.customer.readSettings().catch(report);
    if (verb === 'is') {
      const {profiles} = mw.customer;
      // The guest is found by his position, last in the list, the others by their ids. Choosing
      // the present viewer again does nothing.
      const to =
        words[1] === 'Guest' ? profiles.at(-1) : profiles.find(({id}) => id === profileIds[words[1] ?? '']);
      if (to && to.id !== viewer.id) mw.customer.setProfile(to).catch(report);
      return undefined;
    }
    const askedAt = this.now;
    // Called later, when a film begins: the network must be well then and must not have changed
    // since the line was acted on.
    const isAnsweredWell = () => device.trouble === 'well' && device.steadySince <= askedAt;
    const hand: Hand = {
      app,
      mw,
      viewer,
      now: this.now,
      film: device.film,
      show: title => void (device.film = {title, viewerId: viewer.id}),
      change: (subject, value, work) => {
        // The old value has to be in the ledger before the change begins, as it remains a
        // legitimate one if the change fails. Success and failure both end the entry, each with
        // the time at which it became known.
        this.noteUntouched(viewer, subject);
        const end = this.ledger.begin(`${viewer.id}/${subject}`, device.name, String(value), this.now);
        work.then(
          () => end(true, this.now),
          (error: unknown) => {
            report(error);
            end(false, this.now);
          },
        );
      },
      begin: (film, place) => {
        this.noteUntouched(viewer, `place/${film.id}`);
        // The ledger may hold several possible places while changes are unconfirmed; any of them
        // will do. The comparison is of strings, as everything is stored there.
        const places = this.ledger.possible(`${viewer.id}/place/${film.id}`);
        // With a profile that another device has removed its places are gone.
        const isKnown = isAnsweredWell() && !this.removed.has(viewer.id);
        if (isKnown && !places.includes(String(place)))
          this.complain('a film begins at an old place', `${place}, not ${places.join()}`);
      },
      watch: () => {
        device.watching = {viewerId: viewer.id, since: this.now};
        app.beginToWatch();
      },
      remove: (id, work) => {
        // Stays false if the work fails. The final check then accepts both outcomes, since a lost
        // answer does not tell whether the operator has carried it out.
        this.removed.set(id, false);
        const guest = `${profileIds['Anna']}/guest/${viewer.name}`;
        // A viewer who removes himself may be the guest added under this name, so his absence must
        // become a possible value too. The entry is closed at once as unconfirmed, with an end
        // that no later time can pass.
        if (id === viewer.id && this.ledger.subjects.includes(guest))
          this.ledger.begin(guest, device.name, 'false', this.now)(false, Infinity);
        work.then(() => this.removed.set(id, true), report);
      },
    };
    // A deed may return nothing or a promise; wrapping it lets one handler log the failures of
    // both. A verb without a deed does nothing.
    void Promise.resolve(deeds[verb]?.run(hand, ...words)).catch(report);
    return undefined;
  }

  private noteBeginning(profile: Profile): void {
    // Settings and ratings are taken from the application's profile, favourites and places from
    // the operator's record of it. Ids are compared as strings on both sides.
    const stored = this.account.profiles.find(({id}) => String(id) === profile.id);
    const note = (subject: string, value: unknown) =>
      this.ledger.find(`${profile.id}/${subject}`, String(value));
    for (const key of settings) note(key, profile[key]);
    for (const [authority, rating] of Object.entries(profile.pcRatings)) note(`rating/${authority}`, rating);
    for (const {mediaId} of stored?.favourites ?? []) note(`list/${mediaId}`, true);
    for (const [id, place] of stored?.progress ?? []) note(`place/${id}`, place);
  }

  private noteUntouched(profile: Profile, subject: string): void {
    const name = `${profile.id}/${subject}`;
    // Only the first touch counts: once a subject is known, its history is the ledger's, and
    // reading it again could take a wrong value for a right one.
    if (!this.ledger.subjects.includes(name)) this.ledger.find(name, this.read(profile, subject) ?? '');
  }

  /**
   * Settings and ratings come from the profile handed in, everything else from the operator's
   * account. An unknown kind gives undefined, which check passes over.
   */
  private read(profile: Profile, subject: string): string | undefined {
    const stored = this.account.profiles.find(({id}) => String(id) === profile.id);
    const [kind = '', id = ''] = subject.split('/');
    const key = settings.find(each => each === kind);
    if (key) return String(profile[key]);
    switch (kind) {
      case 'rating':
        return profile.pcRatings[id] ?? '';
      case 'list':
        return String(stored?.favourites.some(({mediaId}) => mediaId === id));
      case 'place':
        return String(stored?.progress.get(id) ?? 0);
      case 'channel':
        return String(stored?.favouriteChannels.has(id));
      case 'guest':
        // Exactly one profile must bear the name: a guest added twice by a repeated request gives
        // "false", like one who is missing.
        return String(this.account.profiles.filter(({username}) => username === id).length === 1);
      default:
        return undefined;
    }
  }

  /** What he has chosen since it started is what his device shows. */
  private checkOwnWord({name, tab, openedAt}: Device): void {
    const profile = tab.app?.see().state === 'ready' && tab.app.mw.customer.currentProfile;
    // Where two devices overwrote each other, the loss is expected and would be no finding.
    if (!profile || this.collided.has(profile.id)) return;
    // Reads only what this device itself holds. Places and guests give undefined and are not
    // compared here.
    const show = (kind = '', id = ''): string | undefined => {
      const key = settings.find(each => each === kind);
      if (key) return String(profile[key]);
      if (kind === 'rating') return profile.pcRatings[id] ?? '';
      if (kind === 'list') return String(profile.watchList.some(each => each.id === id));
      return kind === 'channel' ? String(profile.isFavoriteChannel(id)) : undefined;
    };
    for (const subject of this.ledger.subjects) {
      const [viewerId, ...rest] = subject.split('/');
      // Other viewers' subjects are passed over, as the device shows only the current profile.
      const word = viewerId === profile.id ? this.ledger.ownWord(subject, name, openedAt) : undefined;
      const shown = word === undefined ? undefined : show(...rest);
      if (shown !== undefined && word !== shown)
        this.complain('a device forgets what was chosen on it', `${name}, ${subject}: ${word}`);
    }
  }

  /** Nothing plays by limits that were replaced elsewhere before it began, nor for long by those replaced since. */
  private checkLimits({name, tab, trouble, steadySince, watching}: Device): void {
    const profile = tab.app?.see().state === 'ready' && tab.app.mw.customer.currentProfile;
    if (!watching || !profile || profile.id !== watching.viewerId || this.collided.has(profile.id)) return;
    const {since} = watching;
    // The rule holds only if answers have been good since before the film began, and five seconds
    // are left for the new limits to arrive.
    if (trouble !== 'well' || steadySince > since || this.now < since + 5 * second) return;
    // A film begun at minute 0 is judged at minute 10 by the limits possible since its start. At
    // minute 30 the earliest moment is 14, so limits replaced before then are too old even though
    // the film began under them.
    const knownAt = Math.max(since, this.now - 16 * minute);
    for (const key of limits) {
      const possible = this.ledger.possible(`${profile.id}/${key}`, knownAt);
      if (!possible.includes(String(profile[key])))
        this.complain(
          'a device plays by old limits',
          `${name}, ${key}: ${profile[key]}, not ${possible.join()}`,
        );
    }
  }

  /** The films speak that of the profile. */
  private checkLanguage({name, tab}: Device): void {
    const {customer, configuration} = tab.app?.mw ?? {};
    const films = tab.app?.see().state === 'ready' && customer?.currentProfile?.uiLanguage;
    const texts = configuration?.uiLanguage;
    // The profile's language is compared with the one in the configuration, which the texts use.
    // Before a profile is there nothing can differ.
    if (films && films !== texts)
      this.complain('a device speaks two languages', `${name}: ${films}, ${texts}`);
  }

  private async settle(): Promise<void> {
    this.write('all is well again');
    for (const device of this.devices.values()) this.answer(device, 'well');
    // Two rounds, because a device may tell the operator something only in the first, and the
    // others can learn of it only in the second.
    for (const pause of [5 * minute, minute]) {
      await this.first.clock.run(pause);
      for (const device of this.devices.values()) await this.letReturn(device);
      for (const {tab} of this.devices.values()) {
        // Does what a person would do in front of a waiting device: choose a profile, press the
        // button of an error, or come back to it.
        tab.app?.chooseProfile();
        if (tab.app?.see().state === 'appError') tab.app.press();
        else void tab.app?.mw.customer.catchUp(() => true);
      }
    }
    await this.first.clock.run(minute);
  }

  /** A place that could not be told before its viewer left is told when he is back. */
  private async letReturn({browser, tab}: Device): Promise<void> {
    const {customer} = tab.app?.mw ?? {};
    // Kept before the loop, so that after each visit to another profile the device returns to the
    // viewer it had.
    const viewer = customer?.currentProfile;
    for (const each of customer?.profiles ?? []) {
      // A stored key with "place/" and the profile's id marks a place not yet delivered. Profiles
      // without one are not visited, which saves 20 simulated seconds each.
      if (![...browser.settings.keys()].some(key => key.includes(`place/`) && key.includes(`/${each.id}/`)))
        continue;
      for (const next of [each, viewer]) {
        void customer?.setProfile(customer.profiles.find(({id}) => id === next?.id));
        await this.first.clock.run(10 * second);
      }
    }
  }

  private async check(): Promise<void> {
    // This device has no past, so what it shows can come only from the operator. It joins the
    // others in the map and is closed with them by play.
    const fresh = await this.open('new');
    const {customer} = fresh.tab.app?.mw ?? {};
    if (!customer) throw new TypeError('The new device does not start');
    this.checkRemovals();
    for (const subject of this.ledger.subjects) {
      const [id = '', ...rest] = subject.split('/');
      const profile = customer.profiles.find(each => each.id === id);
      // For a collided profile only settings and ratings are excused; its lists, places, channels
      // and guests are still checked. A removed profile has nothing left to compare.
      if (!profile || (this.collided.has(id) && ['rating', ...settings].some(kind => kind === rest[0])))
        continue;
      const possible = this.ledger.possible(subject);
      const value = this.read(profile, rest.join('/'));
      if (value !== undefined && !possible.includes(value))
        this.complain('somebody has undone a change', `${subject} is ${value}, not ${possible.join()}`);
    }
    for (const device of this.devices.values()) await this.compare(device, fresh);
  }

  private checkRemovals(): void {
    const {profiles, recordings} = this.account;
    const present = new Set([...profiles, ...recordings].map(({id}) => String(id)));
    // These four ids and each recording ever seen must still exist unless somebody asked for their
    // removal, whether or not that was confirmed.
    for (const id of ['11', '12', '13', '14', ...this.recordings])
      if (!present.has(id) && !this.removed.has(id)) this.complain('something is gone', id);
    // Only a confirmed removal makes a reappearance wrong.
    for (const [id, isSure] of this.removed)
      if (isSure && present.has(id)) this.complain('something has come back', id);
  }

  /** Whatever has happened, all show what the operator holds. */
  private async compare(device: Device, fresh: Device): Promise<void> {
    const [app, other] = [device.tab.app, fresh.tab.app];
    const viewer = app?.mw.customer.currentProfile;
    if (app?.see().state !== 'ready' || !viewer || !other)
      return this.complain('a device waits', `${device.name} ${JSON.stringify(app?.see())}`);
    const {language} = app.see();
    if (language !== viewer.uiLanguage)
      this.complain('a device speaks two languages', `${device.name}: ${viewer.uiLanguage}, ${language}`);
    // Both devices must show the same viewer before they are compared.
    await this.show(fresh, viewer.id);
    // List and channels are sorted because their order carries no meaning here; the films begun
    // are not, so a different order among them is a difference.
    const describe = (profile: Profile | undefined) =>
      JSON.stringify({
        settings: profile?.getProperties(),
        avatar: profile?.avatar?.id,
        list: profile?.watchList.map(({id}) => id).sort(),
        begun: profile?.continueWatchingList.map(({id, bookmark}) => [id, bookmark]),
        channels: [...(profile?.favoriteChannelIds ?? [])].sort(),
      });
    const [shown, held] = [describe(viewer), describe(other.mw.customer.currentProfile)];
    if (shown !== held) this.complain('a device shows something else', `${device.name}\n${shown}\n${held}`);
    return undefined;
  }

  private async show({tab}: Device, id: string): Promise<void> {
    const {customer} = tab.app?.mw ?? {};
    const to = customer?.profiles.find(each => each.id === id);
    void customer?.setProfile(to);
    // The pause lets the change of profile take effect, so that the next step refreshes the
    // channels of the new viewer and not of the former one.
    await this.first.clock.run(3 * second);
    void customer?.currentProfile?.refreshFavoriteChannels();
    await this.first.clock.run(second);
  }
}
