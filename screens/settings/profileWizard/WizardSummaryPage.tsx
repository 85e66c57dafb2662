/*
 * Renders the closing page of the wizard: a title saying that it is done and the new profile's
 * name under a check icon. The forward button comes from the caller and is placed among the
 * actions of the profile switcher, so this page handles no press itself.
 */
import type {ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {IconType} from '@/components/kit/icons';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {ProfileSwitcher} from '@/components/profileManagement/ProfileSwitcher';
import {isPhone} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {header, profileSwitcher} = dimensions.wizard.summaryScreen;
/**
 * Built once for the module, so that each render passes the same object as iconProps.
 */
const icon = {type: IconType.Check, size: profileSwitcher.icon};

/**
 * On phones the content starts at the top; elsewhere it is centred vertically.
 */
const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    page: {flex: 1, justifyContent: isPhone ? 'flex-start' : 'center'},
    title: {color: settingsScreen.title, textAlign: 'center', marginVertical: header.marginTop},
  }),
);

export function WizardSummaryPage({name, forwardButton}: {name: string; forwardButton?: ReactNode}) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  return (
    <View style={styles.page}>
      <ZelvoText textType={TextType.Title} style={styles.title} testID="title">
        {t('profileWizard.wizardDone')}
      </ZelvoText>
      <ProfileSwitcher profileName={name} iconProps={icon} actions={forwardButton} />
    </View>
  );
}
