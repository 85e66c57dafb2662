/*
 * Shows the frame rate in a corner of the screen. The sampler does the measuring; an interval
 * copies its reading into state every 500 ms, which keeps redraws apart from the frames being
 * counted.
 */
import {memo, useState} from 'react';
import {TextInput, View} from 'react-native';
import {useFramerateSampler} from '@/components/kit/focus';
import {createStyles} from '@/components/kit/styling';
import {debugFeatures} from '@/foundation/environment';
import {useInterval} from '@/foundation/hooks';

const refreshPeriod = 500;
const styles = createStyles({
  box: {position: 'absolute', top: 0, right: 10, width: 150, height: 40, backgroundColor: 'white'},
  text: {flex: 1, color: 'black'},
});

export const FramerateCounter = memo(function FramerateCounter() {
  const {getFramerate} = useFramerateSampler({log: false});
  const [text, setText] = useState('');
  useInterval(() => setText(`FPS: ${getFramerate()}`), refreshPeriod);
  return <TextInput readOnly value={text} style={styles.text} />;
});

/**
 * The feature is tested outside the counter, so while it is off neither sampler nor interval is
 * started.
 */
export const FramerateDebugger = () =>
  debugFeatures.framerate ? (
    <View style={styles.box}>
      <FramerateCounter />
    </View>
  ) : null;
