/*
 * Shows the OXXO purchase terms as centred rich text and opens the links in them. The CMS text is
 * used as HTML; while it is empty, a translated text takes its place.
 */
import {useTranslation} from 'react-i18next';
import {RichText, RichTextLinkStyle} from '@/components/kit/richText';
import type {TextType} from '@/components/kit/text';
import {Log} from '@/foundation/core/log';
import {mw} from '@/mw/mw';
import {openTermsLink} from '../terms/openTermsLink';
import {useUXMTextPageMessage} from '../terms/useUXMTextPageMessage';
import {centerHtml, escapeHtml} from '../texts/escapeHtml';

/**
 * A refused or failed link ends in the log, so the press handler leaves no unhandled rejection.
 */
const openLink = (address: string) =>
  openTermsLink(address).catch((error: unknown) =>
    Log.error('OxxoPurchaseTerms', `openLink: error opening link ${address}`, error),
  );

export function OxxoPurchaseTerms({textType}: {textType?: TextType | undefined}) {
  const {t} = useTranslation();
  const {message} = useUXMTextPageMessage(() => mw.cms.getOxxoPurchaseTermsDefinition());
  // Only the translation is escaped, being plain text that has to become HTML. Escaping the CMS
  // message would show its tags.
  return (
    <RichText
      htmlContent={centerHtml(message || `<p>${escapeHtml(t('payments.oxxo.purchaseTerms'))}</p>`)}
      textType={textType}
      linkStyle={RichTextLinkStyle.UnderlinedText}
      onLinkPress={openLink}
    />
  );
}
