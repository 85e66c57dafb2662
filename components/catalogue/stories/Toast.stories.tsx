/*
 * Shows a toast on demand. Pressing the button builds a config from the icon and message args and
 * stores it in state; the toast reads that config, and its onClose clears it. Everything else in
 * the args goes straight to the toast.
 */
import {useState, type ComponentProps} from 'react';
import {ZelvoButton} from '@/components/kit/buttons';
import {IconType} from '@/components/kit/icons';
import {Toast} from '@/components/toast/Toast';
import {ToastPosition, type ToastConfig} from '@/components/toast/ToastConfig';
import {defineStory} from './defineStory';
import {customText, storyContainer} from './storyPieces';

/**
 * The icon and the message are not passed to Toast as props. They enter the config at the moment
 * of the press, so an edit in the controls shows with the next press.
 */
type Args = ComponentProps<typeof Toast> & {toastIcon: IconType; toastMessage: string};

function ToastStory({args: {toastIcon, toastMessage, ...toast}}: {args: Args}) {
  // Undefined until the first press and again after each close.
  const [config, setConfig] = useState<ToastConfig>();
  return (
    <>
      <ZelvoButton
        text="Render toast"
        onPress={() => setConfig({icon: toastIcon, message: toastMessage})}
        style={storyContainer}
      />
      <Toast {...toast} toastConfig={config} onClose={() => setConfig(undefined)} />
    </>
  );
}

export const toastStory = defineStory<Args>({
  title: 'Toast',
  Component: ToastStory,
  controls: {
    duration: {kind: 'number', min: 0, step: 1000},
    position: {kind: 'select', options: [ToastPosition.Top, ToastPosition.Bottom]},
    toastIcon: {kind: 'select', options: [...new Set(Object.values(IconType))]},
    toastMessage: {kind: 'text'},
  },
  // The duration control moves in steps of 1000, so one step up from here gives 4000.
  getBase: () => ({
    position: ToastPosition.Top,
    closeOnPress: false,
    duration: 3000,
    toastMessage: customText.short,
    toastIcon: IconType.CheckGreen,
  }),
  variants: {
    Default: {},
    'Position bottom': {position: ToastPosition.Bottom},
    'Close on press': {closeOnPress: true},
    'Long text': {toastMessage: customText.long},
  },
});
