/*
 * Shows a profile's icon and name above a row of actions that ends with the switch button.
 * Pressing that button sets isSelecting, which makes the ProfileSelect dialog visible; its onClose
 * resets the flag and may leave the screen. Name and icon come from the current profile and a
 * default unless the caller supplies others.
 */
import {StackActions} from '@react-navigation/native';
import {useState, type ReactNode} from 'react';
import {useTranslation} from 'react-i18next';
import {View, type StyleProp, type ViewStyle} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {IconType, type IconProps} from '@/components/kit/icons';
import {useCurrentProfile, useProfileProperties} from '@/components/kit/mwHooks';
import {IconRound, ProfileSelect, type ProfileSelectProps} from '@/components/kit/profiles';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useNavigation} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {AppRoutes} from '@/foundation/ui/routes';
import {ProfileSwitchButton} from './ProfileSwitchButton';

const {margin} = dimensions.wizard.summaryScreen.profileSwitcher;

const stylesUpdater = new StylesUpdater(({settingsScreen}) =>
  createStyles({
    badge: {alignItems: 'center'},
    name: {color: settingsScreen.mobile.profile.name, textAlign: 'center', marginVertical: margin},
    actions: {flexDirection: 'row', alignItems: 'center', gap: margin},
  }),
);

/**
 * Loading reports of the dialog go straight to the caller; nothing here reacts to them.
 */
interface Props extends Pick<ProfileSelectProps, 'onLoading'> {
  /** In place of the current profile's. */
  profileName?: string | undefined;
  /**
   * Spread after the default icon type, so a type given here replaces the user avatar.
   */
  iconProps?: Partial<Pick<IconProps, 'type' | 'size' | 'color'>> | undefined;
  /** Before "Switch profile". */
  actions?: ReactNode;
  /**
   * Comes after the row's own style and can override its direction, alignment and gap.
   */
  actionsStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
}

/** A profile's badge above the offer to switch to another. */
export function ProfileSwitcher({profileName, iconProps, actions, actionsStyle, style, onLoading}: Props) {
  const {t} = useTranslation();
  const styles = useStyles(stylesUpdater);
  const navigation = useNavigation();
  // Belongs to the current profile's name only. In the text below + binds tighter than ??, so a
  // given profileName is shown without the suffix, even if the current profile is the main one.
  const suffix = useCurrentProfile()?.isMain ? t('common.masterProfileSuffix') : '';
  // Falls back to an empty text while no properties are known, so that "undefined" is not joined
  // into the name.
  const currentName = useProfileProperties()?.name ?? '';
  const [isSelecting, setSelecting] = useState(false);
  // Replaces the present screen, so going back from the wizard does not return to it. Handed to
  // the dialog on big screens only; elsewhere the dialog gets no handler for adding a profile.
  const startAnew = () => navigation?.dispatch(StackActions.replace(AppRoutes.CreateProfileWizard));

  return (
    <View style={[styles.badge, style]}>
      <IconRound type={IconType.UserAvatar} {...iconProps} />
      <ZelvoText textType={TextType.Title1} style={styles.name} testID="profile_name">
        {profileName ?? currentName + suffix}
      </ZelvoText>
      <FocusParent style={[styles.actions, actionsStyle]}>
        {actions}
        <ProfileSwitchButton onPress={() => setSelecting(true)} />
      </FocusParent>
      <ProfileSelect
        visible={isSelecting}
        onLoading={onLoading}
        onAddNewPress={isBigScreen ? startAnew : undefined}
        onClose={result => {
          // Closes the dialog whatever the result. Choosing the profile already in use then also
          // goes back one screen, while a close without a result stays here.
          setSelecting(false);
          if (result?.sameProfileSelected) navigation?.goBack();
        }}
      />
    </View>
  );
}
