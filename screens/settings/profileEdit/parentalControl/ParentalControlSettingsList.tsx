import {Fragment, useRef, useState} from 'react';
import {useTranslation} from 'react-i18next';
import {InfoPopup} from '@/components/kit/popups';
import {createStyles} from '@/components/kit/styling';
import {WizardButton} from '@/components/settings/WizardButton';
import {WizardToggleSwitch} from '@/components/settings/WizardToggleSwitch';
import {useChangeEffect} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import {mw} from '@/mw/mw';
import type {ParentalControlRating} from '@/mw/parentalControl/ParentalControlRating';
import {PCType} from '@/mw/parentalControl/PCType';
import {BirthInput} from './BirthInput';
import {ParentalControlRatingSelectionPopup} from './ParentalControlRatingSelectionPopup';
import {getUnratedOption, ParentalControlUnratedSelectionPopup} from './ParentalControlUnratedSelectionPopup';
import {getPCAuthorityDescriptionTranslation, PCTranslationsType} from './ParentalControlUtils';
import type {ParentalControlForm} from './ParentalControlValues';

const group = 'settings.parentalControl';

enum ParentalControlPopupType {
  None,
  Ratings,
  UnratedEvents,
  UnratedMovies,
  RatingStatus,
}
const {None, Ratings, UnratedEvents, UnratedMovies, RatingStatus} = ParentalControlPopupType;

const unratedRows = [
  {name: 'blockUnratedEvents', title: `${group}.unratedTvShows`, type: UnratedEvents},
  {name: 'blockUnratedMovies', title: `${group}.unratedMovies`, type: UnratedMovies},
] as const;

const styles = createStyles({toggle: isBigScreen ? {marginVertical: dimensions.margins.medium} : {}});

export interface ParentalControlSettingsListProps extends ParentalControlForm {
  toggleParentalControl: () => void;
  pcTranslationsType?: PCTranslationsType;
  /** In the settings, where the switches are explained. */
  embedded?: boolean;
  onBirthDateSubmit?: () => void;
  onInputFocusChange?: (focused: boolean) => void;
}

/** The rows of parental control. */
export function ParentalControlSettingsList(props: ParentalControlSettingsListProps) {
  const {values, onSwitchChanged, embedded, pcTranslationsType = PCTranslationsType.Settings} = props;
  const {isPCEnabled = false, protectAdultContent = false, showAdultContent = false} = values;
  const {t} = useTranslation();
  const {pcPolicy, supportedPCRatings, enabledProtectAdultContentToggle} = mw.configuration;
  const [popup, setPopup] = useState<{type: ParentalControlPopupType; authority?: string}>({type: None});
  const close = () => setPopup({type: None});

  // Only what the user has asked for is announced, and only for as long as it holds.
  const requested = useRef<boolean | undefined>(undefined);
  useChangeEffect(() => {
    setPopup({type: isPCEnabled === requested.current ? RatingStatus : None});
    requested.current = undefined;
  }, [isPCEnabled]);
  const status = `settings.parentalControl${isPCEnabled ? 'Activated' : 'Deactivated'}`;

  const renderAuthority = (rating: ParentalControlRating) => {
    const {authority} = rating;
    const chosen = values.pcRatings?.[authority];
    return (
      <Fragment key={authority}>
        <WizardButton
          description={getPCAuthorityDescriptionTranslation(t, authority, pcTranslationsType)}
          label={chosen || t(`${group}.select`)}
          disabled={!isPCEnabled}
          onPress={() => setPopup({type: Ratings, authority})}
        />
        {popup.type === Ratings && popup.authority === authority && (
          <ParentalControlRatingSelectionPopup
            title={t(`${group}.ratingsPopup.title.${authority === 'MPAA' ? 'movie' : 'tv'}`)}
            rating={rating}
            initialRating={chosen}
            onConfirm={props.onPCRatingChanged}
            onClose={close}
          />
        )}
      </Fragment>
    );
  };

  return (
    <>
      {pcPolicy.type === PCType.AgeBased && (
        <BirthInput
          embedded
          yearOfBirth={values.yearOfBirth}
          onBirthDateChanged={props.onBirthDateChanged}
          onBirthDateSubmit={props.onBirthDateSubmit}
          onInputFocusChange={props.onInputFocusChange}
        />
      )}
      {enabledProtectAdultContentToggle && (
        <WizardToggleSwitch
          title={t(`${group}.protectAdultContent`)}
          message={embedded ? t(`${group}.protectAdultContentDescription`) : undefined}
          value={protectAdultContent}
          disabled={isPCEnabled}
          onPress={() => onSwitchChanged('protectAdultContent', !protectAdultContent)}
          style={styles.toggle}
        />
      )}
      <WizardToggleSwitch
        title={t(`${group}.parentalControl`)}
        message={embedded ? t('profileWizard.parentalControlDescription') : undefined}
        value={isPCEnabled}
        onPress={() => {
          requested.current = !isPCEnabled;
          props.toggleParentalControl();
        }}
        style={styles.toggle}
      />
      <InfoPopup
        visible={popup.type === RatingStatus}
        title={t(`${status}.title`)}
        message={t(`${status}.message`)}
        onClose={close}
      />
      {supportedPCRatings.map(renderAuthority)}
      {unratedRows.map(({name, title, type}) => (
        <Fragment key={name}>
          <WizardButton
            description={t(title)}
            label={t(getUnratedOption(values[name]))}
            disabled={!isPCEnabled}
            onPress={() => setPopup({type})}
          />
          {popup.type === type && (
            <ParentalControlUnratedSelectionPopup
              title={t(title)}
              blockUnrated={values[name]}
              onConfirm={isBlocked => onSwitchChanged(name, isBlocked)}
              onClose={close}
            />
          )}
        </Fragment>
      ))}
      <WizardToggleSwitch
        title={t(`${group}.allowAdultContent`)}
        value={showAdultContent}
        disabled={!isPCEnabled}
        onPress={() => onSwitchChanged('showAdultContent', !showAdultContent)}
        style={{marginTop: dimensions.margins.medium}}
      />
    </>
  );
}
