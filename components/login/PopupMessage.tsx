import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {isMobile} from '@/foundation/platform';
import {dimensions} from '@/foundation/ui/dimensions';

const {margins} = dimensions;

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({
    message: {
      color: popup.text,
      textAlign: 'center',
      marginTop: margins.small,
      marginBottom: isMobile ? margins.large : margins.small,
    },
  }),
);

/** A paragraph of a dialog. */
export function PopupMessage({children}: {children: string}) {
  const styles = useStyles(stylesUpdater);
  return (
    <ZelvoText textType={TextType.DialogMessage} style={styles.message}>
      {children}
    </ZelvoText>
  );
}
