export * from '../BrandBuildConfig';
export {brandBuildConfig, brandBuildConfig as default} from './brandBuildConfig';
export {brandedLocales} from '../current/texts';
export {baseConfig} from './configuration';
export {brandedLocalConfig, ZVFF} from '../current/configuration';
