/*
 * Shows the popup together with a button that opens it again. The visible flag lives in the
 * story's state and starts as true, so the popup is open as soon as the story mounts. Both the
 * negative action and the modal's own close set it to false, and the button sets it back. The
 * story brings its own portal and focus layer managers, with the portal host placed beside the
 * focus layer rather than inside it.
 */
import {useState, type ComponentProps} from 'react';
import {ZelvoButton} from '@/components/kit/buttons';
import {FocusLayer, FocusLayerManager} from '@/components/kit/focus';
import {IconType} from '@/components/kit/icons';
import {Popup, PopupAction} from '@/components/kit/popups';
import {PortalHost, PortalManager} from '@/components/kit/portals';
import {TextType, ZelvoText} from '@/components/kit/text';
import {defineStory} from './defineStory';
import {storyContainer, whiteText} from './storyPieces';

const {POSITIVE, NEUTRAL, NEGATIVE} = PopupAction;

/**
 * Leaves out visible because PopupTheme owns it; a variant cannot set it.
 */
type Args = Omit<ComponentProps<typeof Popup>, 'visible'>;

/**
 * The args are spread before visible and the two close handlers, so the story's state wins over
 * whatever a variant passes under those names.
 */
function PopupTheme({args}: {args: Args}) {
  const [visible, setVisible] = useState(true);
  const close = () => setVisible(false);
  return (
    <PortalManager>
      <FocusLayerManager>
        <FocusLayer>
          <ZelvoButton text="Open Popup" onPress={() => setVisible(true)} style={storyContainer} />
          <Popup {...args} visible={visible} onNegative={close} onModalClose={close} />
        </FocusLayer>
        <PortalHost />
      </FocusLayerManager>
    </PortalManager>
  );
}

const contentLines = (count = 1) =>
  Array.from({length: count}, (_, index) => `Content line ${index + 1}`).map(line => (
    <ZelvoText key={line} style={whiteText}>
      {line}
    </ZelvoText>
  ));

/**
 * Also the source of the options for the actions control. 'Disabled buttons' spreads it first and
 * then replaces the title, so the order inside that variant matters.
 */
const allButtons = {
  title: 'All buttons',
  actions: [POSITIVE, NEUTRAL, NEGATIVE],
  positiveLabel: 'Positive button',
  neutralLabel: 'Neutral button',
  negativeLabel: 'Negative button',
};
/**
 * The leading undefined lets the control clear the type again.
 */
const textType = {kind: 'select', options: [undefined, ...Object.values(TextType)]} as const;

/**
 * The Set drops icon values that occur under more than one name, so that the select lists each
 * value once.
 */
export const popupStory = defineStory<Args>({
  title: 'Popup',
  Component: PopupTheme,
  controls: {
    actions: {kind: 'checks', options: allButtons.actions},
    icon: {kind: 'select', options: [undefined, ...new Set(Object.values(IconType))]},
    titleType: textType,
    subtitleType: textType,
    width: {kind: 'number'},
  },
  // NEGATIVE is the only action here, and pressing it closes the popup through onNegative.
  getBase: () => ({
    title: 'Title',
    subtitle: '',
    actions: [NEGATIVE],
    actionsSeparator: false,
    menuButtonDisabled: [false],
    positiveLabel: '',
    neutralLabel: '',
    negativeLabel: 'Cancel',
    highlightedAction: POSITIVE,
    scrollable: false,
  }),
  variants: {
    Default: {},
    'Subtitle and content': {children: contentLines(), subtitle: 'Subtitle'},
    'All buttons': allButtons,
    'Disabled buttons': {...allButtons, title: 'Disabled buttons', menuButtonDisabled: [true, true, false]},
    Scrollable: {
      children: contentLines(100),
      containerStyle: {maxHeight: '100%'},
      scrollable: true,
      title: 'Scrollable',
    },
    Icon: {title: 'Icon', icon: IconType.MoreInfo},
    'Custom width': {children: contentLines(), title: 'Custom width', width: 300},
  },
});
