import {memo} from 'react';
import type {MediaObject} from '@/mw/model/media/MediaObject';
import {useEventCountdownText} from '../useEventCountdown';
import {MediaDetailsActionButton, type MediaDetailsActionButtonProps} from './MediaDetailsActionButton';

/** Counts down to the start of an event, and can be pressed from then on. */
export const MediaDetailsCountdownButton = memo(function MediaDetailsCountdownButton({
  media,
  ...button
}: MediaDetailsActionButtonProps & {media: MediaObject}) {
  const {countdown, countdownText} = useEventCountdownText(media);
  return <MediaDetailsActionButton {...button} text={countdownText} disabled={countdown > 0} />;
});
