export {browserNetwork as network} from './browserNetwork';
export {NetInfoConnectionType, type NetworkInfo, type NetworkState} from './NetworkInfo';
