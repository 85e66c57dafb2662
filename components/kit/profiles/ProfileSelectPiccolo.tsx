import {useTranslation} from 'react-i18next';
import {View} from 'react-native';
import {IconType} from '@/components/kit/icons';
import {ModalSelect} from '@/components/kit/pickers';
import {createStyles} from '@/components/kit/styling';
import {doNothing} from '@/foundation/core/functions';
import {dimensions} from '@/foundation/ui/dimensions';
import {AvatarImage} from './AvatarImage';
import {logout} from './logout';
import type {ProfileChoiceProps} from './ProfileSelectProps';
import {getProfileSwitcherLabel} from './profileSwitcherItem';
import {SettingsLogoutButton} from './SettingsLogoutButton';

const styles = createStyles({
  logout: {
    alignSelf: 'center',
    width: '100%',
    maxWidth: dimensions.inputs.width.settings,
    paddingHorizontal: dimensions.margins.large,
  },
});

// It has been logged, and nothing else can be done here.
const signOut = () => void logout().catch(doNothing);

/** A list to swipe away, on phones and tablets. */
export function ProfileSelectPiccolo({
  profiles,
  currentProfile,
  title,
  onSelect,
  onClose,
  preventClosingOnBack = false,
  hasLogoutButton = false,
  markCurrent = true,
  fullscreen = false,
}: ProfileChoiceProps) {
  const {t} = useTranslation();
  const options = profiles.map(profile => ({
    key: profile.id,
    value: profile.id,
    label: getProfileSwitcherLabel(t, profile),
  }));
  return (
    <ModalSelect
      options={options}
      value={currentProfile?.id}
      selectedOptionIcon={markCurrent ? IconType.Check : undefined}
      renderOptionIcon={id => (
        <AvatarImage
          avatar={profiles.find(profile => profile.id === id)?.avatar}
          size={dimensions.icon.small}
        />
      )}
      title={title}
      fullscreen={fullscreen}
      swipeable={!fullscreen}
      preventClosingOnBack={preventClosingOnBack}
      onChange={onSelect}
      onClose={onClose}
      bottomSection={
        hasLogoutButton && (
          <View style={styles.logout}>
            <SettingsLogoutButton onPress={signOut} />
          </View>
        )
      }
    />
  );
}
ProfileSelectPiccolo.displayName = 'ProfileSelectPiccolo';
