/*
 * Shows the button that leads to the previous programme, or nothing while goToPreviousEvent is not
 * set in the visibility of the playback controls.
 */
import {useTranslation} from 'react-i18next';
import {IconPosition, ZelvoButton, ZelvoButtonTheme} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {PostProcessors} from '@/i18n/postProcessors';
import type {PlayerControlsProps} from './playerControls';

/**
 * Kept outside the component, so that each render passes the same object.
 */
const icon = {type: IconType.BackArrow, position: IconPosition.LEFT};

export function TSTVControls({buttonsVisibility, handlers}: PlayerControlsProps) {
  const {t} = useTranslation();
  if (!buttonsVisibility.playback.goToPreviousEvent) return null;
  return (
    <ZelvoButton
      theme={ZelvoButtonTheme.Secondary}
      text={t('common.previousEvent', {postProcess: PostProcessors.ToUpperCase})}
      icon={icon}
      onPress={handlers.goToPreviousEvent}
    />
  );
}
