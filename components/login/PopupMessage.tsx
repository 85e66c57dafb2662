import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {dimensions} from '@/foundation/ui/dimensions';

const stylesUpdater = new StylesUpdater(({popup}) =>
  createStyles({message: {color: popup.text, textAlign: 'center', marginVertical: dimensions.margins.small}}),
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
