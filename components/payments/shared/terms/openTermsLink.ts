import {Error, ErrorType} from '@/foundation/core/errors';
import {mw} from '@/mw/mw';

/** The address comes from the CMS: it may lead to a page, a mail or a call, and to nothing else. */
export async function openTermsLink(address: string): Promise<void> {
  if (!/^(https?|mailto|tel):/i.test(address))
    throw new Error(ErrorType.InvalidParameter, 'Unsupported kind of link');
  await mw.system.openLink(address);
}
