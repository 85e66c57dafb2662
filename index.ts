/*
 * Registers the application with React Native under the name from `applicationName`; `bootstrap`
 * then starts `App` with the parameters of the run.
 */
import {AppRegistry, LogBox} from 'react-native';
import {applicationName} from '@/mw/startup/applicationName';
// First: it makes the middleware.
import {bootstrap} from '@/screens/app/bootstrap';
import {App} from '@/screens/App';

LogBox.ignoreLogs(['Setting a timer', 'Task orphaned for request', 'Require cycle']);

const {name} = applicationName;
AppRegistry.registerRunnable(name, runParameters => bootstrap(App, {appName: name, runParameters}));
