import {AppRegistry} from 'react-native';
import '@/index';
import {applicationName} from '@/mw/startup/applicationName';

AppRegistry.runApplication(applicationName.name, {rootTag: document.getElementById('root')});
