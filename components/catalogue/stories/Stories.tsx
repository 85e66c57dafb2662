import {useState} from 'react';
import {View} from 'react-native';
import {ZelvoButton} from '@/components/kit/buttons';
import {Sample} from '../Sample';
import {stories} from './storyModules';

const row = {flexDirection: 'row', flexWrap: 'wrap', gap: 10, marginVertical: 10} as const;

/** One story at a time, with its variants and the calls that it has made. */
export function Stories() {
  const [story, setStory] = useState<(typeof stories)[number]>();
  const [chosen, setChosen] = useState('');
  const [actions, setActions] = useState<string[]>([]);
  const variant = story?.variants.includes(chosen) ? chosen : (story?.variants[0] ?? '');
  return (
    <>
      <View style={row}>
        {stories.map(one => (
          <ZelvoButton
            key={one.title}
            text={one.title}
            isSelected={one === story}
            onPress={() => setStory(one)}
          />
        ))}
      </View>
      <View style={row}>
        {story?.variants.map(name => (
          <ZelvoButton key={name} text={name} isSelected={name === variant} onPress={() => setChosen(name)} />
        ))}
      </View>
      {story && (
        <story.Story key={variant} variant={variant} log={name => () => setActions(all => [name, ...all])} />
      )}
      <Sample name={`Actions: ${actions.join(', ')}`}>{null}</Sample>
    </>
  );
}
