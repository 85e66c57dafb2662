import {useSyncExternalStore} from 'react';
import {StylesUpdater} from './StylesUpdater';

const subscribe = (redraw: () => void) => {
  StylesUpdater.changes.on('applied', redraw);
  return () => {
    StylesUpdater.changes.off('applied', redraw);
  };
};

/** The style sheet for the palette in force; the component is drawn again when another one is applied. */
export const useStyles = <Sheet>(updater: StylesUpdater<Sheet>): Sheet =>
  useSyncExternalStore(subscribe, () => updater.getStyles());
