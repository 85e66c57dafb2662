/*
 * Feedback page with a warning icon and a notice that feedback is not available. It takes no props
 * and keeps no state. Its test ID is the same as on the message and reasons pages, so the ID alone
 * does not tell them apart.
 */
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {SettingsDetails} from '@/components/settings/SettingsDetails';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins, icon} = dimensions;
/**
 * `iconColor` is a plain colour among the styles, because `Icon` takes it through its `color`
 * prop. `flexShrink` lets a long notice wrap beside the icon instead of running out of the row.
 */
const stylesUpdater = new StylesUpdater(({settingsScreen: {feedback}}) =>
  createStyles({
    row: {flexDirection: 'row', alignItems: 'center', gap: margins.large, padding: margins.xxLarge},
    text: {color: feedback.text, flexShrink: 1},
    iconColor: feedback.text,
  }),
);

export function SettingsFeedbackNone() {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <SettingsDetails title={t('settings.feedback')} testID="screen_settings_feedback">
      <View style={styles.row}>
        <Icon type={IconType.Warning} size={icon.medium} color={styles.iconColor} />
        <ZelvoText textType={TextType.FormResultMessage} style={styles.text}>
          {t('settings.feedbackForm.notAvailableMessage')}
        </ZelvoText>
      </View>
    </SettingsDetails>
  );
}
