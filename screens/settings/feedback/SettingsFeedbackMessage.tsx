/*
 * Shows a feedback message as rich text on a scrollable settings page. There is no form and
 * nothing is sent from here: the content comes in as HTML through `message`, and a press on one of
 * its links goes through `openLink` to the system.
 */
import {useTranslation} from 'react-i18next';
import {IconType} from '@/components/kit/icons';
import {listViewHorizontalSpace} from '@/components/kit/lists/basic';
import {FocusableScrollView, RichText} from '@/components/kit/richText';
import {RichTextLinkStyle} from '@/components/kit/richText/RichTextLinkStyle';
import {createStyles} from '@/components/kit/styling';
import {TextType} from '@/components/kit/text';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {SettingsDetailsHeader} from '@/components/settings/SettingsDetailsHeader';
import {Log} from '@/foundation/core/log';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';

const TAG = 'SettingsFeedbackMessage';
/**
 * `flex: 1` lets the scroll view fill the room its container leaves, so that a long message
 * scrolls inside it. No colour is taken from the theme, so a constant stylesheet is enough.
 */
const styles = createStyles({
  text: {flex: 1, marginHorizontal: listViewHorizontalSpace, marginVertical: dimensions.margins.large},
});

/**
 * A rejected opening is logged with its address and goes no further: the user sees no notice, and
 * no unhandled rejection is left behind.
 */
const openLink = (address: string) =>
  void mw.system
    .openLink(address)
    .catch((error: unknown) => Log.error(TAG, `Error opening link ${address}`, error));

/** The operator only tells where to write to. */
export function SettingsFeedbackMessage({message}: {message: string}) {
  const {t} = useTranslation();
  return (
    <SettingsDetails
      title={t('settings.feedback')}
      header={<SettingsDetailsHeader icon={IconType.FeedbackBig} />}
      barText={t('settings.information')}
      testID="screen_settings_feedback"
    >
      <FocusableScrollView style={styles.text}>
        <RichText
          htmlContent={message}
          linkStyle={RichTextLinkStyle.UnderlinedText}
          textType={TextType.Body}
          onLinkPress={openLink}
        />
      </FocusableScrollView>
    </SettingsDetails>
  );
}
