export * from '../BrandBuildConfig';
// By their full names: each may be another brand's.
export {brandBuildConfig, brandBuildConfig as default} from '@/packages/brand/current/brandBuildConfig';
export {brandedLocales} from '@/packages/brand/current/texts';
export {baseConfig, brandedLocalConfig, ZVFF} from '@/packages/brand/current/configuration';
