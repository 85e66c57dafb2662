export * from '../BrandBuildConfig';
export {brandBuildConfig, brandBuildConfig as default} from './brandBuildConfig';
export {brandedLocales} from '../current/texts';
export {baseConfig, brandedLocalConfig, ZVFF} from '../current/configuration';
