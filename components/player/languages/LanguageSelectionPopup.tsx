/*
 * Shows audio and subtitle tracks as two sections of buttons in one popup. Each track becomes an
 * option with a translated text, a test ID made from its language and a press handler that hands
 * the same track object back to the caller. The popup keeps no selection of its own: what is
 * marked follows from the props, so it moves only when the parent passes another selected track.
 */
import {useTranslation} from 'react-i18next';
import {popupPositiveActions} from '@/components/kit/popups';
import {SelectionPopup} from '@/components/kit/selectors/SelectionPopup';
import type {SelectionOption} from '@/components/kit/selectors/SelectionPopupProps';
import {insertHardSpaces} from '@/foundation/core/text';
import {isBigScreen, isTablet} from '@/foundation/platform';
import {useLocalized} from '@/i18n/useLocalized';
import {getLanguageDictionaryKey} from '@/mw/playback/tracks/getLanguageDictionaryKey';
import {getLanguageTestID} from '@/mw/playback/tracks/languages';
import {isCcTrack, type Track} from '@/mw/playback/tracks/tracks';

/**
 * Keys are in lower case because the codec is lowered before the lookup. A codec that is not
 * listed is labelled stereo.
 */
const codecLabels: Record<string, string> = {
  'ac-3': 'common.surround',
  'mp4a.a5': 'common.surround',
  'ec-3': 'common.surround',
  'mp4a.a6': 'common.surround',
  'mhm1.0x0d': 'common.audio3D',
};

interface Props<T extends Track> {
  visible: boolean;
  title?: string | undefined;
  audio: readonly T[];
  subtitles: readonly T[];
  /** The very track of the list. */
  selectedAudio?: T | undefined;
  /**
   * Compared by identity like the audio track, so an equal copy would leave no option marked.
   */
  selectedSubtitle?: T | undefined;
  onAudioSelected: (track: T) => void;
  onSubtitlesSelected: (track: T) => void;
  onClose: () => void;
}

export function LanguageSelectionPopup<T extends Track>(props: Props<T>) {
  const {visible, title, audio, subtitles, onClose} = props;
  const {t} = useTranslation();
  const {toUpperCase} = useLocalized();

  const getName = (language: string) =>
    t(getLanguageDictionaryKey(language), {defaultValue: toUpperCase(language)});
  const getAudioText = ({language, codec}: T) => {
    // The track counts itself, so only a count above one means that another has its language. Of
    // two English tracks, one with 'ec-3' and one with an unlisted codec, the first gets the
    // surround label and the second stereo; a single English track shows just its language.
    const hasTwin = audio.filter(other => other.language === language).length > 1;
    if (!hasTwin || !codec) return getName(language);
    return `${getName(language)} ${t(codecLabels[codec.toLowerCase()] ?? 'common.stereo')}`;
  };
  const getSubtitleText = (track: T) => {
    // A track without a language can only be named by its kind: captions get their general title,
    // and anything else is taken for the choice that turns subtitles off.
    if (track.language) return getName(track.language) + (isCcTrack(track) ? '(CC)' : '');
    return t(isCcTrack(track) ? 'settings.closedCaptions' : 'languages.off');
  };
  const toOption = (text: string, id: string, selected: boolean, onPress?: () => void): SelectionOption => ({
    text: isBigScreen ? toUpperCase(text) : text,
    testID: selected ? `selected_${id}` : id,
    selected,
    onPress,
  });

  const audioOptions = audio.map(track =>
    toOption(
      insertHardSpaces(getAudioText(track)),
      `audio_${getLanguageTestID(track.language)}`,
      track === props.selectedAudio,
      () => props.onAudioSelected(track),
    ),
  );
  const subtitleOptions = subtitles.map(track =>
    toOption(
      insertHardSpaces(getSubtitleText(track)),
      `subtitle_${getLanguageTestID(track.language)}`,
      track === props.selectedSubtitle,
      () => props.onSubtitlesSelected(track),
    ),
  );

  // Without audio tracks the first section still holds one option, marked as selected and without
  // a press handler, so that it is not empty.
  return (
    <SelectionPopup
      visible={visible}
      title={title ?? t('common.language')}
      columnCount={isTablet ? 4 : 3}
      onClose={onClose}
      sections={[
        {
          title: t('common.audio'),
          options: audio.length > 0 ? audioOptions : [toOption(t('common.noAudio'), 'audio_noaudio', true)],
          separator: isBigScreen,
        },
        {title: t('common.subtitles'), options: subtitleOptions},
      ]}
      popupProps={{
        actions: isBigScreen ? popupPositiveActions : [],
        positiveLabel: t('common.close'),
        ...(isBigScreen && {width: 1270}),
      }}
      buttonWidth={isBigScreen ? 360 : undefined}
    />
  );
}
LanguageSelectionPopup.displayName = 'LanguageSelectionPopup';
