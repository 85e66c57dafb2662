/*
 * Draws the catalogue page: a row of stories, a row of variants for the chosen story, the story
 * itself and the calls it has logged. The choice is one state object, and choosing a title
 * replaces it whole, which drops the old variant. The log callback goes down to the story and adds
 * to the list shown at the bottom, which is kept when the story changes.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {ButtonSize, ZelvoButton} from '@/components/kit/buttons';
import {TextType, ZelvoText} from '@/components/kit/text';
import type {LogAction} from './defineStory';
import {storyModules} from './storyModules';
import {whiteText} from './storyPieces';

const row = {flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginVertical: 10} as const;

/**
 * Names serve as React keys, so they must be unique within a row.
 */
const Choices = ({
  names,
  chosen,
  onChoose,
}: {
  names: string[];
  chosen: string | undefined;
  onChoose: (name: string) => void;
}) => (
  <View style={row}>
    {names.map(name => (
      <ZelvoButton
        key={name}
        size={ButtonSize.S}
        text={name}
        isSelected={name === chosen}
        onPress={() => onChoose(name)}
        style={{maxWidth: '100%'}}
      />
    ))}
  </View>
);

/** One story at a time, with its variants and the calls that it has made. */
export function Stories() {
  const [chosen, setChosen] = useState<{title?: string; variant?: string}>({});
  const [actions, setActions] = useState<string[]>([]);
  const story = storyModules.find(({title}) => title === chosen.title);
  // Without a chosen variant the story's first one applies, so the order in which a story declares
  // its variants decides what opens.
  const {variant = story?.variants[0] ?? ''} = chosen;
  // Curried: log('onPress') gives a callback that records its arguments as JSON. New entries go in
  // front, and the updater form keeps calls that arrive before the next render.
  const log: LogAction =
    name =>
    (...parameters) =>
      setActions(all => [`${name} ${JSON.stringify(parameters)}`, ...all]);
  // The key on the story remounts it when the variant changes, which resets edited args. Stories
  // that share a variant name still remount, since each has its own component type.
  return (
    <>
      <Choices
        names={storyModules.map(({title}) => title)}
        chosen={chosen.title}
        onChoose={title => setChosen({title})}
      />
      {story && (
        <>
          <Choices
            names={story.variants}
            chosen={variant}
            onChoose={name => setChosen({...chosen, variant: name})}
          />
          <story.Story key={variant} {...{variant, log}} />
        </>
      )}
      <ZelvoText
        testID="actions"
        numberOfLines={10}
        textType={TextType.CalloutSmallRegular}
        style={whiteText}
      >
        {actions.map(action => action.slice(0, 120)).join('\n')}
      </ZelvoText>
    </>
  );
}
