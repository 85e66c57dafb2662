/*
 * Declares the catalogue's stories in one list, each with a title, a component, base args and
 * variants that name only what differs. Widgets that need an owner for their state get a small
 * story component, which holds the value, time, visibility or config and feeds the widget's
 * callbacks back into it. Sample data shared by several variants stands at the top.
 */
import {useState, type ComponentProps} from 'react';
import {View} from 'react-native';
import {
  ButtonSize,
  Checkbox,
  IconPosition,
  ZelvoButton,
  ZelvoButtonTheme,
  type ZelvoButtonProps,
} from '@/components/kit/buttons';
import {Icon, IconType} from '@/components/kit/icons';
import {FocusableTextInput} from '@/components/kit/inputs';
import {Popup, PopupAction} from '@/components/kit/popups';
import {Toggle} from '@/components/kit/selectors';
import {TextType, ZelvoText, type ZelvoTextProps} from '@/components/kit/text';
import {TagPosition, TagTypes} from '@/components/kit/tiles/tags/Tags';
import {TagSize} from '@/components/kit/tiles/tags/tagSizes';
import {ZelvoTag} from '@/components/kit/tiles/tags/ZelvoTag';
import {CtaTile} from '@/components/mediaplayer/cta/CtaTile';
import {PlayerProgressBar} from '@/components/player/progress/PlayerProgressBar';
import {Toast} from '@/components/toast/Toast';
import {ToastPosition, type ToastConfig} from '@/components/toast/ToastConfig';
import {DateUtils} from '@/foundation/core/dates/DateUtils';
import {Cta, Genre} from '@/foundation/domain';
import {useInterval} from '@/foundation/hooks';
import {QuotaBar} from '@/components/library/QuotaBar';
import {Sample} from '../Sample';
import {defineStory, storyContainer, type LogAction} from './defineStory';

const white = {color: 'white'};
const short = 'Short text';
/**
 * Two copies make the text long enough to contrast the variants with and without a line limit.
 */
const long =
  'Lorem ipsum dolor sit amet, consectetur adipiscing elit, sed do eiusmod tempor incididunt ut labore et dolore magna aliqua. '.repeat(
    2,
  );
/**
 * Shared by the button, popup and toast stories. The first two put undefined in front so that the
 * icon can be cleared; the toast has no such option.
 */
const icons = Object.values(IconType);
/**
 * Object.assign fills in fields on a real Cta instance, which keeps its prototype. The instance is
 * created once, when the module loads, and shared by all renders.
 */
const cta = Object.assign(new Cta('5d1c7f0e-3b52-4a8e-9c46-0f2a7b9e6d13', 'Test CTA title'), {
  duration: 5400,
  genres: [new Genre('0', 'Action')],
});
/**
 * Partial, because only these types get a text; looking up another type gives undefined.
 */
const tagTexts: Partial<Record<TagTypes, string>> = {
  [TagTypes.DateTime]: '03/05/2026',
  [TagTypes.PcRating]: 'PG-15',
};
/**
 * Holds no title, so each variant that spreads it adds its own.
 */
const allButtons = {
  actions: [PopupAction.POSITIVE, PopupAction.NEUTRAL, PopupAction.NEGATIVE],
  positiveLabel: 'Positive button',
  neutralLabel: 'Neutral button',
  negativeLabel: 'Negative button',
};
/**
 * With a bar from 0 to 120 and the current time at 30, these bounds cut it into four: 0–15, 15–30,
 * 30–60 and 60–120.
 */
const seekable = {seekableStartTime: 15, seekableEndTime: 60};
/**
 * Serves as the base args and, through typeof, as their type. That is why adBreaks is created with
 * an element type: a bare [] would not say what a break looks like.
 */
const progress = {
  autoRefreshing: false,
  startTime: 0,
  currentTime: 30,
  endTime: 120,
  seekableStartTime: 0,
  seekableEndTime: 120,
  adBreaks: new Array<{start: number; end: number}>(),
};

/**
 * Draws the button once per theme. The four named args are translated into button props, and
 * everything else is passed on as it is.
 */
function ButtonStory({
  focused,
  withLongText,
  iconType,
  iconPosition,
  ...button
}: ZelvoButtonProps & {
  /**
   * Becomes staticallyFocused, so the focused look can be shown without moving the real focus.
   */
  focused?: boolean;
  withLongText?: boolean;
  /**
   * When unset, the theme decides whether there is an icon.
   */
  iconType?: IconType;
  iconPosition?: IconPosition;
}) {
  // Returns a plain array, which React accepts as long as each element has a key; the theme value
  // is that key.
  return Object.values(ZelvoButtonTheme).map(theme => {
    // The Icon theme falls back to Warning so that it has something to show; for other themes the
    // type stays undefined and so does the icon prop.
    const type = iconType ?? (theme === ZelvoButtonTheme.Icon ? IconType.Warning : undefined);
    // theme, icon and text follow the spread and so override args of the same name. The label is
    // the theme name, once or 25 times with spaces between, and trim drops the space at the end.
    return (
      <ZelvoButton
        key={theme}
        {...button}
        theme={theme}
        staticallyFocused={focused}
        icon={type && {type, position: iconPosition}}
        text={`${theme} `.repeat(withLongText ? 25 : 1).trim()}
        style={storyContainer}
      />
    );
  });
}

/**
 * Plays the part of the player. time is the playback position, moved by the interval or by the end
 * of a drag, and the bar gets it as currentTime together with the labels made from it.
 */
function ProgressBarStory({autoRefreshing, currentTime, ...bar}: typeof progress) {
  // Taken from the args at mount only; afterwards the interval and the drags own it.
  const [time, setTime] = useState(currentTime);
  // Kept apart from time, so that dragging changes the user's label without moving playback until
  // onDragEnd copies it over.
  const [dragged, setDragged] = useState(currentTime);
  // Both bounds are required in the args, so no fallback is needed here.
  const {seekableStartTime: start, seekableEndTime: end} = bar;
  useInterval(() => {
    // Keeps the time from start up to, but not including, end. With 15 to 60, 30 becomes 16 % 45 +
    // 15 = 31, while 59 becomes 45 % 45 + 15 = 15. An empty range is skipped, because a remainder
    // by 0 would give NaN.
    if (autoRefreshing && end > start) setTime(((time + 1 - start) % (end - start)) + start);
  }, 1000);
  // The times are in seconds and msToDuration takes milliseconds, so 30 is passed as 30000.
  const label = (seconds: number) => DateUtils.msToDuration(seconds * 1000);
  // interactive and step come after the spread and are the same in each variant. The fixed height
  // with flex-end places the bar at the bottom of its box.
  return (
    <View style={{height: 200, justifyContent: 'flex-end'}}>
      <PlayerProgressBar
        {...bar}
        interactive
        step={30}
        currentTime={time}
        leftLabel={label(time)}
        rightLabel={label(bar.endTime)}
        userTimeLabel={label(dragged)}
        onTimeChangedByUser={setDragged}
        onDragEnd={() => setTime(dragged)}
      />
    </View>
  );
}

/**
 * Takes the content as a number of lines, so a variant can ask for 1 or 100 without building
 * elements itself. The default of 0 leaves the popup without content lines.
 */
function PopupStory({lines = 0, ...popup}: Partial<ComponentProps<typeof Popup>> & {lines?: number}) {
  // Starts as true, so the popup shows at once; the button is there to bring it back after
  // closing.
  const [visible, setVisible] = useState(true);
  // visible follows the spread, so the state decides even if a variant carries that prop. The line
  // texts are numbered from 1 and double as unique keys.
  return (
    <>
      <ZelvoButton text="Open Popup" onPress={() => setVisible(true)} style={storyContainer} />
      <Popup {...popup} visible={visible} onClose={() => setVisible(false)}>
        {Array.from({length: lines}, (_, index) => `Content line ${index + 1}`).map(line => (
          <ZelvoText key={line} style={white}>
            {line}
          </ZelvoText>
        ))}
      </Popup>
    </>
  );
}

/**
 * Splits the args in two: the icon and the message go into the toast's config, the rest become
 * props of the toast.
 */
function ToastStory({
  toastIcon,
  toastMessage,
  ...toast
}: ComponentProps<typeof Toast> & {toastIcon: IconType; toastMessage: string}) {
  // Undefined means there is nothing to show. Each press stores a new object, built from the args
  // of that moment, and onClose sets it back to undefined.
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

/**
 * Gives the toggle an owner for its value, so that pressing it has a visible effect.
 */
function ToggleStory({active, ...toggle}: Partial<ComponentProps<typeof Toggle>> & {active?: boolean}) {
  // active only seeds the state, and a missing one counts as off. Changing it after mount has no
  // effect.
  const [value, setValue] = useState(active ?? false);
  // value and onPress come last, so args cannot take over the switching.
  return <Toggle {...toggle} value={value} onPress={() => setValue(!value)} />;
}

/**
 * Draws five inputs, one per state, under the same args; 'Secure text entry', for example, applies
 * to all five. A state's own props follow the args and win over them. The entry's name is both the
 * React key and the initial text, so each input says which state it shows.
 */
const InputStory = (args: ComponentProps<typeof FocusableTextInput>) =>
  Object.entries({
    default: {},
    'Type search': {type: 'search'},
    success: {success: true},
    'validation error': {validationError: true},
    disabled: {disabled: true},
  }).map(([text, own]) => <FocusableTextInput key={text} {...args} {...own} initialValue={text} />);

/**
 * Each type argument ties the base, the variants and the component's props together, so a misspelt
 * arg fails to compile. Most variants lean on their base: remaining 90 means 150 used only because
 * the base has 240 available. Where a variant spreads shared args and sets the same key again, the
 * later value wins.
 */
export const stories = [
  defineStory<ComponentProps<typeof Checkbox>>({
    title: 'Checkbox',
    Component: Checkbox,
    base: {},
    variants: {
      default: {},
      selected: {selected: true},
      fill: {fill: true},
      disabled: {disabled: true},
      'disabled fill': {disabled: true, fill: true},
    },
  }),
  defineStory<{shadow: boolean}>({
    title: 'Icon',
    // Goes through the names rather than the values, so that each sample can show the name to
    // write in code, and the name is unique enough to serve as the key.
    Component: ({shadow}) =>
      Object.entries(IconType).map(([name, type]) => (
        <Sample key={name} name={`IconType.${name}`}>
          <Icon type={type} size={40} shadow={shadow} />
        </Sample>
      )),
    base: {shadow: false},
    variants: {default: {}, ShadowOn: {shadow: true}},
  }),
  defineStory<Parameters<typeof InputStory>[0]>({
    title: 'FocusableTextInput',
    Component: InputStory,
    controls: {textAlign: ['center', 'left', 'right', 'justify'], placeholder: 'text'},
    base: {placeholder: 'Quote Quote', textAlign: 'center'},
    variants: {
      Default: {},
      'Display mobile back button': {displayMobileBackButton: true},
      'Secure text entry': {secureTextEntry: true},
      'Fake secure text entry': {fakeSecureTextEntry: true},
      'Clear icon': {clearIcon: true},
      'Edit indicator icon': {editIndicatorIcon: true},
    },
  }),
  defineStory<object>({
    title: 'CtaTile',
    // Needs no args of its own. It uses only log, which makes the tile's press and close calls
    // show up under those names.
    Component: ({log}: {log: LogAction}) => (
      <CtaTile cta={cta} onPress={log('onPress')} onClose={log('onClose')} />
    ),
    base: {},
    variants: {Default: {}},
  }),
  defineStory<Parameters<typeof ButtonStory>[0]>({
    title: 'ZelvoButton',
    Component: ButtonStory,
    controls: {
      iconType: [undefined, ...icons],
      iconPosition: Object.values(IconPosition),
      size: [undefined, ...Object.values(ButtonSize)],
    },
    base: {iconPosition: IconPosition.RIGHT},
    variants: {
      Default: {},
      Focused: {focused: true},
      Selected: {isSelected: true},
      Disabled: {disabled: true},
      'With icon': {iconType: IconType.Warning},
      'With long text': {withLongText: true},
    },
  }),
  defineStory<{size?: TagSize; position?: TagPosition}>({
    title: 'ZelvoTag',
    // The base sets neither size nor position, so both are undefined unless a variant or control
    // gives them. The variants come from nested lists, 4 sizes times 3 positions, which makes 12
    // names such as size and position joined in one text.
    Component: ({size, position}) =>
      Object.values(TagTypes).map(type => (
        <ZelvoTag
          key={type}
          {...{size, position}}
          tag={{type, customText: tagTexts[type]}}
          style={storyContainer}
        />
      )),
    controls: {size: Object.values(TagSize), position: Object.values(TagPosition)},
    base: {},
    variants: Object.fromEntries(
      [TagSize.Small, TagSize.Big, TagSize.Title, TagSize.Poster].flatMap(size =>
        [TagPosition.Default, TagPosition.Title, TagPosition.Poster].map(position => [
          `Size: ${size}, position: ${position}`,
          {size, position},
        ]),
      ),
    ),
  }),
  defineStory<ZelvoTextProps & {text: string}>({
    title: 'ZelvoText',
    // text is taken out because it becomes the children; the rest are real text props. The white
    // style comes after them, so a style in the args is overridden.
    Component: ({text, ...args}) => (
      <ZelvoText {...args} style={white}>
        {text}
      </ZelvoText>
    ),
    controls: {
      text: 'text',
      textType: Object.values(TextType),
      ellipsizeMode: ['head', 'middle', 'tail', 'clip'],
    },
    base: {text: short},
    variants: {
      Short: {},
      'Short upperCase': {upperCase: true},
      Long: {text: long},
      'Long numberOfLines: 1': {text: long, numberOfLines: 1},
      'Long numberOfLines: 1, handleEllipsize (android only)': {
        text: long,
        numberOfLines: 1,
        handleEllipsize: true,
      },
      'TextType: Title': {textType: TextType.Title, text: 'Text type: Title'},
    },
  }),
  defineStory<typeof progress>({
    title: 'PlayerProgressBar',
    Component: ProgressBarStory,
    controls: {autoRefreshing: 'boolean'},
    base: progress,
    variants: {
      'Two segments': {},
      'Three segments': {seekableStartTime: 15},
      'Four segments': seekable,
      'Four segments with ads': {
        ...seekable,
        adBreaks: [
          {start: 5, end: 10},
          {start: 30, end: 35},
          {start: 90, end: 100},
        ],
      },
      'Four segments with ads displayed as points': {
        ...seekable,
        adBreaks: [10, 45, 90].map(at => ({start: at, end: at})),
      },
      'All input values zeroed': {currentTime: 0, endTime: 0, seekableEndTime: 0},
    },
  }),
  defineStory<Parameters<typeof PopupStory>[0]>({
    title: 'Popup',
    Component: PopupStory,
    controls: {icon: [undefined, ...icons], width: 'number'},
    base: {title: 'Title', actions: [PopupAction.NEGATIVE], negativeLabel: 'Cancel'},
    variants: {
      Default: {},
      'Subtitle and content': {lines: 1, subtitle: 'Subtitle'},
      'All buttons': {...allButtons, title: 'All buttons'},
      'Disabled buttons': {...allButtons, title: 'Disabled buttons', menuButtonDisabled: [true, true, false]},
      Scrollable: {lines: 100, scrollable: true, title: 'Scrollable', containerStyle: {maxHeight: '100%'}},
      Icon: {title: 'Icon', icon: IconType.MoreInfo},
      'Custom width': {lines: 1, title: 'Custom width', width: 300},
    },
  }),
  defineStory<ComponentProps<typeof QuotaBar>>({
    title: 'QuotaBar',
    Component: QuotaBar,
    controls: {available: 'number', remaining: 'number'},
    base: {available: 240, remaining: 240},
    variants: {
      '0/240 used': {},
      '150/240 used': {remaining: 90},
      'less then 20% remaining': {available: 600, remaining: 119},
    },
  }),
  defineStory<Parameters<typeof ToastStory>[0]>({
    title: 'Toast',
    Component: ToastStory,
    controls: {
      duration: 'number',
      position: [ToastPosition.Top, ToastPosition.Bottom],
      toastIcon: icons,
      toastMessage: 'text',
    },
    base: {position: ToastPosition.Top, duration: 3000, toastMessage: short, toastIcon: IconType.CheckGreen},
    variants: {
      Default: {},
      'Position bottom': {position: ToastPosition.Bottom},
      'Close on press': {closeOnPress: true},
      'Long text': {toastMessage: long},
    },
  }),
  defineStory<Parameters<typeof ToggleStory>[0]>({
    title: 'Toggle',
    Component: ToggleStory,
    controls: {activeColor: 'text', inactiveColor: 'text', knobColor: 'text'},
    base: {},
    variants: {Default: {}, Disabled: {disabled: true}, Active: {active: true}},
  }),
];
