/*
 * Puts the parts of the catalogue under one another in a single scrolling page. LookPage picks the
 * sample texts by the current direction and hands them down to the sections that show words. Focus
 * states, icons and text types are drawn by small components here, which walk the kit's own
 * tables, so a new entry there shows up without a change to this page. The page itself keeps no
 * state.
 */
import {ScrollView, View} from 'react-native';
import {Icon, IconType} from '@/components/kit/icons';
import {ParentalControlProvider} from '@/components/kit/parentalControl';
import {StylesUpdater, useStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {useDirection} from '@/foundation/hooks';
import {dimensions} from '@/foundation/ui/dimensions';
import {Buttons} from './Buttons';
import {ColorGroups} from './ColorGroups';
import {getFocusStates} from './focusStates';
import {Inputs} from './Inputs';
import {lookStyles} from './lookStyles';
import {Sample} from './Sample';
import {SampleButton} from './SampleButton';
import {samples} from './samples';
import {Section} from './Section';
import {Selectors} from './Selectors';
import {Stage} from './Stage';
import {Stories} from './stories/Stories';
import {Tooltips} from './Tooltips';
import {Tiles} from './Tiles';

/**
 * Hands the current base colours to getFocusStates and draws one sample per result. The key of a
 * state doubles as the label of its button, and its value gives the colours.
 */
function FocusStates() {
  const styles = useStyles(lookStyles);
  return getFocusStates(StylesUpdater.baseColors).map(({name, states}) => (
    <Sample key={name} name={name}>
      <View style={styles.states}>
        {Object.entries(states).map(([state, look]) => (
          <SampleButton key={state} label={state} look={look} />
        ))}
      </View>
    </Sample>
  ));
}

/**
 * Keyed by the entry's name and not by its value, so two names with the same value would still get
 * a row each. The text is held to one line to keep the rows comparable.
 */
function TextTypes({text}: {text: string}) {
  const styles = useStyles(lookStyles);
  return Object.entries(TextType).map(([name, textType]) => (
    <Sample key={name} name={name}>
      <ZelvoText numberOfLines={1} textType={textType} style={styles.sampleText}>
        {text}
      </ZelvoText>
    </Sample>
  ));
}

/** Long names are broken between their words. */
const breakable = (name: string) => name.replaceAll(/(?<=[a-z\d])(?=[A-Z])/g, '\u200B');

/**
 * The names pass through breakable, which puts a zero-width space wherever a small letter or a
 * digit meets a capital: ArrowRight may wrap after Arrow. A run of capitals has no such place and
 * stays whole.
 */
function Icons() {
  const styles = useStyles(lookStyles);
  return (
    <View style={styles.wrapped}>
      {Object.entries(IconType).map(([name, type]) => (
        <View key={name} style={styles.iconCell}>
          <Icon type={type} size={dimensions.icon.medium} />
          <ZelvoText textType={TextType.CalloutSmallRegular} style={styles.iconName}>
            {breakable(name)}
          </ZelvoText>
        </View>
      ))}
    </View>
  );
}

/** The whole look on one page, in the direction and the class of the screen that shows it. */
export function LookPage() {
  const styles = useStyles(lookStyles);
  // A change of direction swaps the whole set of texts, and the sections below follow through
  // their props.
  const texts = samples[useDirection()];
  // The provider wraps the whole scroll view, so the tiles, fields and other parts share one
  // parental control context. Selectors and tooltips have no heading of their own and stand under
  // Inputs.
  return (
    <ParentalControlProvider>
      <ScrollView style={styles.page} contentContainerStyle={styles.content}>
        <Stage texts={texts} />
        <Section title="Tiles">
          <Tiles texts={texts} />
        </Section>
        <Section title="Buttons">
          <Buttons texts={texts} />
        </Section>
        <Section title="Inputs">
          <Inputs texts={texts} />
          <Selectors texts={texts} />
          <Tooltips texts={texts} />
        </Section>
        <Section title="Focus states">
          <FocusStates />
        </Section>
        <Section title="Icons">
          <Icons />
        </Section>
        <Section title="Text types">
          <TextTypes text={texts.title} />
        </Section>
        <Section title="Stories">
          <Stories />
        </Section>
        <Section title="Colours">
          <ColorGroups />
        </Section>
      </ScrollView>
    </ParentalControlProvider>
  );
}
