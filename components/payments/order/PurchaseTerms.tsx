import {RichText} from '@/components/kit/richText';
import {TextType} from '@/components/kit/text';
import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';
import {openTermsLink} from './openTermsLink';
import {useUXMTextPageMessage} from './useUXMTextPageMessage';

const openLink = (address: string) =>
  openTermsLink(address).catch((error: unknown) =>
    Log.error('PurchaseTerms', `Error opening link ${address}`, error),
  );

export function PurchaseTerms() {
  const {message} = useUXMTextPageMessage(() => mw.cms.getPurchaseTermsDefinition());
  return message ? (
    <RichText htmlContent={message} textType={TextType.CalloutSmallRegular} onLinkPress={openLink} />
  ) : null;
}
