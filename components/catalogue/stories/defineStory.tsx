/*
 * Turns a story description into what the catalogue page needs: a title, the variant names and a
 * component. That component keeps the current args in state, draws the story on a fixed canvas
 * with its own portal host, and lists the controls below. A control's change replaces one arg,
 * which renders both the story and the controls again.
 */
import {useState, type ComponentType} from 'react';
import {View} from 'react-native';
import {PortalHost, PortalManager} from '@/components/kit/portals';
import {TextType, ZelvoText} from '@/components/kit/text';
import {Sample} from '../Sample';
import type {Control} from './Control';
import {ControlView} from './ControlView';
import {whiteText} from './storyPieces';
import {StoryWrapper} from './StoryWrapper';

/** Makes a callback whose calls are listed under that name. */
export type LogAction = (name: string) => (...parameters: unknown[]) => void;

interface StoryModule<Args> {
  title: string;
  Component: ComponentType<{args: Args; log: LogAction}>;
  /**
   * Only names of args are allowed, and an arg without a control simply cannot be edited.
   */
  controls?: {[Name in keyof Args]?: Control};
  /** Asked for when the story opens, so that it can read the palette. */
  getBase: () => Args;
  /** Each overrides the base. */
  variants: Record<string, Partial<NoInfer<Args>>>;
}

// A transform keeps what is fixed to the window inside.
const canvas = {
  transform: [{translateX: 0}],
  height: 760,
  paddingTop: 30,
  overflow: 'hidden',
  borderRadius: 10,
  backgroundColor: '#827979',
} as const;

export function defineStory<Args extends object>(story: StoryModule<Args>) {
  const {title, Component, getBase, variants} = story;
  // Entries may be undefined because each control is optional; renderControl skips those.
  const controls = Object.entries<Control | undefined>(story.controls ?? {});

  function Story({variant, log}: {variant: string; log: LogAction}) {
    // Runs once per mount. Variant values win over the base, and an unknown variant leaves the
    // base alone. A new variant prop without a remount changes nothing, so the caller has to
    // change the key.
    const [args, setArgs] = useState<Args>(() => ({...getBase(), ...variants[variant]}));
    // Allows lookup by a plain string, which the generic Args type would not.
    const values = new Map<string, unknown>(Object.entries(args));
    const renderControl = ([name, control]: (typeof controls)[number]) =>
      control && (
        <Sample key={name} name={name}>
          <ControlView
            {...{name, control}}
            value={values.get(name)}
            onChange={value => setArgs({...args, [name]: value})}
          />
          <ZelvoText textType={TextType.CalloutSmall} style={whiteText}>
            {control.description}
          </ZelvoText>
        </Sample>
      );
    // The portal host sits inside the canvas, after the story, so that portal content is drawn
    // there and not over the controls.
    return (
      <>
        <View style={canvas} testID="story">
          <PortalManager>
            <StoryWrapper>
              <Component args={args} log={log} />
            </StoryWrapper>
            <PortalHost />
          </PortalManager>
        </View>
        {controls.map(renderControl)}
      </>
    );
  }
  return {title, variants: Object.keys(variants), Story};
}
