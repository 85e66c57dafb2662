/*
 * Offers the customer's profiles as buttons with a PIN field below them. The PIN is read when a
 * profile is pressed, so it has to be typed first. A refused choice is shown as text, while a
 * successful one changes nothing here.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {useStyles} from '@/components/kit/styling';
import type {Profile} from '@/mw/customer/Profile';
import {mw} from '@/mw/mw';
import {Button} from './Button';
import {Field} from './Field';
import {Line} from './Line';
import {firstPageStyles} from './styles';

export function Profiles() {
  const styles = useStyles(firstPageStyles);
  const [pin, setPin] = useState('');
  const [problem, setProblem] = useState('');
  const choose = (profile: Profile) => {
    // An empty field is sent as null, meaning no PIN at all.
    mw.customer.setProfile(profile, pin || null).catch((error: unknown) => setProblem(String(error)));
  };
  return (
    <View style={styles.form}>
      {problem !== '' && <Line testID="problem">{problem}</Line>}
      {mw.customer.profiles.map((profile, index) => (
        <Button
          key={profile.id}
          isFirst={index === 0}
          testID={profile.name}
          label={profile.name}
          onPress={() => choose(profile)}
        />
      ))}
      <Field isSecret testID="pin" label="PIN" value={pin} onChange={setPin} />
    </View>
  );
}
