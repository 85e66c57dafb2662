export * from '../BrandBuildConfig';
export {brandBuildConfig, brandBuildConfig as default} from './brandBuildConfig';
export {brandedLocales} from './texts';
export {baseConfig, brandedLocalConfig, ZVFF} from './configuration';
