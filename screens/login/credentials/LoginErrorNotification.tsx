/*
 * Draws a login error in a centred box and fades it in and out. The opacity follows the message
 * prop, but the text follows a copy in state, because the prop is already undefined when the
 * fading out begins.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {FadingView} from '@/components/kit/animation';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useTestID} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins} = dimensions;
const fadingTime = 200;

/**
 * The area takes up its height even when nothing can be seen in it, so it lets touches pass
 * through.
 */
const stylesUpdater = new StylesUpdater(({errorPopup}) =>
  createStyles({
    area: {
      height: isBigScreen ? 140 : 100,
      alignItems: 'center',
      justifyContent: 'center',
      pointerEvents: 'none',
    },
    notification: {
      maxWidth: '100%',
      backgroundColor: errorPopup.background,
      borderRadius: margins.small,
      paddingVertical: margins.medium,
      paddingHorizontal: margins.xLarge,
    },
    text: {color: errorPopup.text, textAlign: 'center'},
  }),
);

/** Its room is kept, so that the form does not jump. Without a message the last one fades out. */
export function LoginErrorNotification({message}: {message: string | undefined}) {
  const styles = useStyles(stylesUpdater);
  // The fallbacks here and below repeat the values in LoginTestIDs; change them together.
  const testID = useTestID({}, 'ErrorNotificationPopup') ?? 'popup_errornotification';
  const textTestID = useTestID({}, 'ErrorMessage') ?? 'text_errormessage';
  const [shown, setShown] = useState(message);
  // Set during rendering, so new text does not first appear with the old wording. For the messages
  // "A", undefined, "B" the text goes "A", "A", "B" and the opacity 1, 0, 1.
  if (message && message !== shown) setShown(message);

  // Once faded, the old text remains mounted, and aria-hidden keeps screen readers from finding
  // it.
  return (
    <FadingView opacity={message === undefined ? 0 : 1} duration={fadingTime} style={styles.area}>
      {shown ? (
        <View testID={testID} role="alert" aria-hidden={!message} style={styles.notification}>
          <ZelvoText testID={textTestID} textType={TextType.Callout} style={styles.text}>
            {shown}
          </ZelvoText>
        </View>
      ) : null}
    </FadingView>
  );
}
