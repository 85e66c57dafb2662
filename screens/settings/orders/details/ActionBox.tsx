/*
 * Lays out a note and an action side by side in a rounded box, with the background taken from the
 * theme. The note stretches over the width the action leaves free, so the children have to bring
 * their own size.
 */
import type {ReactNode} from 'react';
import {View} from 'react-native';
import {FocusParent} from '@/components/kit/focus';
import {createStyles, StylesUpdater, useStyles} from '@/components/kit/styling';
import {dimensions} from '@/foundation/ui/dimensions';

const {large} = dimensions.margins;

const stylesUpdater = new StylesUpdater(({payments}) =>
  createStyles({
    box: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: large,
      padding: large,
      borderRadius: 20,
      backgroundColor: payments.orderDetails.cancel.background,
    },
    note: {flex: 1},
  }),
);

/** What can be done about an unpaid order, beside the button that does it. */
export function ActionBox({note, children}: {note: ReactNode; children: ReactNode}) {
  const styles = useStyles(stylesUpdater);
  return (
    <FocusParent style={styles.box}>
      <View style={styles.note}>{note}</View>
      {children}
    </FocusParent>
  );
}
