export {buildInfo, type BuildInfo} from './buildInfo';
export {DeveloperInfo, developerInfo, type DeveloperInfoEntry} from './DeveloperInfo';
