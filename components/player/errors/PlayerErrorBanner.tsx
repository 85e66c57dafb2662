/*
 * Draws an error over the whole area of its parent: title, optional subtitle, message and an
 * optional last line. It receives finished texts and neither translates nor chooses them, so the
 * same banner serves any error.
 */
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';
import type {PlayerErrorMessage} from './playerErrorMessages';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({playerErrorBanner}) =>
  createStyles({
    banner: {
      ...StyleSheet.absoluteFill,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: margins.xxxLarge,
      backgroundColor: playerErrorBanner.background,
    },
    text: {color: playerErrorBanner.text, textAlign: 'center'},
    spaced: {marginBottom: margins.small},
    subtitle: {marginBottom: isMobile ? margins.small : margins.medium},
  }),
);

interface Props {
  /**
   * The type is left out because nothing here depends on it; a full PlayerErrorMessage can still
   * be passed.
   */
  error: Omit<PlayerErrorMessage, 'type'>;
  additionalInfo?: string | undefined;
}

/**
 * memo compares the error by identity, so an equal error in a new object is drawn again.
 */
export const PlayerErrorBanner = memo(function PlayerErrorBanner({error, additionalInfo}: Props) {
  const {banner, text, spaced, subtitle} = useStyles(stylesUpdater);
  // The double negation on the optional texts turns an empty string into false, which renders
  // nothing; React Native does not accept a bare string directly inside a View.
  return (
    <View style={banner} testID="player_error_banner_message">
      <ZelvoText textType={TextType.Title1} style={[text, spaced]} testID="player_error_banner_title">
        {error.title}
      </ZelvoText>
      {!!error.subtitle && (
        <ZelvoText textType={TextType.Callout} style={[text, subtitle]} testID="player_error_banner_subtitle">
          {error.subtitle}
        </ZelvoText>
      )}
      <ZelvoText textType={TextType.Subhead} style={[text, spaced]} testID="player_error_banner_message">
        {error.message}
      </ZelvoText>
      {!!additionalInfo && (
        <ZelvoText textType={TextType.Subhead} style={text} testID="player_error_banner_additional_info">
          {additionalInfo}
        </ZelvoText>
      )}
    </View>
  );
});
PlayerErrorBanner.displayName = 'PlayerErrorBanner';
