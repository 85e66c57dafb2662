import {Linking} from 'react-native';
import {Log} from '@/foundation/core/log';
import {getHashPath, getHashQueryParameters} from '@/foundation/core/urls';
import {EventEmitter} from '@/foundation/events';
import {isMobile} from '@/foundation/platform';
import {brandBuildConfig} from '@/packages/brand/current';
import {pageAddress} from '@/platform/pageAddress';
import {linkTag} from './LinkState';
import {passwordResetToken} from './passwordResetToken';

const {universalLinking} = brandBuildConfig;
export const isUniversalLinkingEnabled = isMobile && universalLinking?.enabled === true;

const isUniversalLink = (link: string): boolean =>
  Boolean(universalLinking?.associatedDomain) &&
  link.startsWith(`https://${universalLinking?.associatedDomain}${universalLinking?.associatedPath ?? ''}`);

/** The link with which the application was started is followed once, not after each new mount. */
let isLaunchLinkTaken = false;

interface HeldLink {
  link: string;
  /** The application's own way back, also where it follows no links. */
  isReturn?: boolean;
}

/** Holds the latest link until a state of the application can follow it. */
export class LinkInbox extends EventEmitter<{arrived: void}> {
  held: HeldLink | undefined;
  private heldBefore: HeldLink | undefined;

  /** Answers the way to stop. */
  open(): () => void {
    const address = pageAddress;
    const isLaunch = !isLaunchLinkTaken;
    isLaunchLinkTaken = true;
    if (address) {
      if (isLaunch) this.receive(address.read());
      return address.onChange(() => this.receive(address.read()));
    }
    const receive = (link: string | null | undefined) => link && isUniversalLink(link) && this.receive(link);
    if (isLaunch) Linking.getInitialURL().then(receive, () => Log.warn(linkTag, 'No launch link'));
    const subscription = Linking.addEventListener('url', ({url}) => receive(url));
    return () => subscription.remove();
  }

  /** The link has been followed, or leads nowhere. On the way to the sign-in, what waits for its end still does. */
  settle(isSigningIn = false): void {
    this.held = isSigningIn ? this.heldBefore : undefined;
  }

  /** After the next sign-in. */
  returnTo(link: string): void {
    this.held = {link, isReturn: true};
  }

  private receive(link: string): void {
    if (getHashPath(link) === 'password-reset') passwordResetToken.set(getHashQueryParameters(link)['token']);
    this.heldBefore = this.held;
    this.held = {link};
    this.notify('arrived');
  }
}

export const linkInbox = new LinkInbox();
