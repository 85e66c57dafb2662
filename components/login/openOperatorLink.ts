import {runsCode} from '@/components/kit/richText/htmlTree';
import {Error, ErrorType} from '@/foundation/core/errors';
import {mw} from '@/mw/mw';

/** Opens an address that came from the operator's servers, unless it would run in the page. */
export async function openOperatorLink(address: string): Promise<void> {
  if (runsCode(address)) throw new Error(ErrorType.NotSupported, 'The address would run code');
  await mw.system.openLink(address);
}
