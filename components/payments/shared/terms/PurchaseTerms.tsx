/*
 * Shows the general purchase terms from the CMS as centred rich text. There is no substitute text
 * here: as long as the message is empty, nothing is rendered, not even the margins.
 */
import {RichText} from '@/components/kit/richText';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {Log} from '@/foundation/core/log';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import {centerHtml} from '../texts/escapeHtml';
import {openTermsLink} from './openTermsLink';
import {useUXMTextPageMessage} from './useUXMTextPageMessage';

const styles = createStyles({terms: {marginVertical: dimensions.margins.small}});

/**
 * openTermsLink rejects for kinds of links it does not support; catching that here leaves a log
 * entry and no unhandled rejection.
 */
const openLink = (address: string) =>
  openTermsLink(address).catch((error: unknown) =>
    Log.error('PurchaseTerms', `Error opening link ${address}`, error),
  );

export function PurchaseTerms() {
  const {message} = useUXMTextPageMessage(() => mw.cms.getPurchaseTermsDefinition());
  return message ? (
    <RichText
      htmlContent={centerHtml(message)}
      containerStyle={styles.terms}
      textType={TextType.CalloutSmallRegular}
      onLinkPress={openLink}
    />
  ) : null;
}
