export { CountryDaTModule } from './CountryDaTModule';
export { CountryScene } from './CountryScene';
export { CountryShopModule } from './CountryShopModule';
export { CountryTrialModule } from './CountryTrialModule';
