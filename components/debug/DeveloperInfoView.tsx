/*
 * Draws the diagnostic entries in a half-transparent box that lets touches through. The list is
 * read from developerInfo at mounting and replaced at each change event; while it is empty,
 * nothing is drawn.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {createStyles} from '@/components/kit/styling';
import {TextType, ZelvoText} from '@/components/kit/text';
import {developerInfo} from '@/foundation/buildInfo';
import {useEventListener} from '@/foundation/hooks';
import {isBigScreen} from '@/foundation/platform';

const styles = createStyles({
  box: {
    position: 'absolute',
    ...(isBigScreen ? {bottom: 10, right: 10} : {top: 10, left: 10}),
    backgroundColor: 'black',
    opacity: 0.5,
    pointerEvents: 'none',
  },
  line: {maxWidth: 250, color: 'white'},
});

/** The diagnostic entries, while developer mode is on. */
export function DeveloperInfoView() {
  // Passed uncalled, so React reads the entries for the first render only.
  const [entries, setEntries] = useState(developerInfo.getEntries);
  // The event's payload becomes the state as it is, so it has to be the whole list.
  useEventListener('change', setEntries, developerInfo);
  if (entries.length === 0) return null;
  return (
    <View style={styles.box} testID="developer_info">
      {entries.map(({key, body}) => (
        <ZelvoText
          key={key}
          textType={TextType.CalloutMicro}
          style={styles.line}
        >{`${key}: ${body}`}</ZelvoText>
      ))}
    </View>
  );
}
