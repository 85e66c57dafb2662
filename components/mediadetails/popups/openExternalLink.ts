import {Error, ErrorType} from '@/foundation/core/errors';
import {mw} from '@/mw/mw';

/** Browsers skip blanks and control characters when they read the scheme. */
const wouldRunInPage = (link: string) => /^(javascript|data):/i.test(link.replace(/[^!-~]/g, ''));

/** Hands a link of the catalogue to the application that it names. */
export async function openExternalLink(link: string): Promise<void> {
  if (wouldRunInPage(link)) throw new Error(ErrorType.InvalidParameter, 'The link leads to no application');
  await mw.system.openLink(link);
}
