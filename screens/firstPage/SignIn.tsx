/*
 * Collects a name and password for a login, or starts a session without an account. Neither press
 * changes the screen itself: the back office raises events, and useSession turns them into the
 * next step. The rejections are swallowed here so that they do not surface as unhandled.
 */
import {useState} from 'react';
import {View} from 'react-native';
import {useStyles} from '@/components/kit/styling';
import {useTranslation} from 'react-i18next';
import {mw} from '@/mw/mw';
import {Button} from './Button';
import {Field} from './Field';
import {firstPageStyles} from './styles';

/** The outcome of a login is told by events. */
const ignore = () => undefined;

export function SignIn() {
  const styles = useStyles(firstPageStyles);
  const {t} = useTranslation();
  // Both values are passed on exactly as typed, without trimming.
  const [username, setUsername] = useState('');
  const [password, setPassword] = useState('');
  return (
    <View style={styles.form}>
      <Field isFirst testID="username" label={t('common.username')} value={username} onChange={setUsername} />
      <Field
        isSecret
        testID="password"
        label={t('common.password')}
        value={password}
        onChange={setPassword}
      />
      <Button
        testID="sign-in"
        label={t('common.login')}
        onPress={() => mw.bo.login({username, password}).catch(ignore)}
      />
      <Button
        testID="guest"
        label={t('credentials.browseWithoutAccount')}
        onPress={() => mw.bo.loginAnonymously().catch(ignore)}
      />
    </View>
  );
}
