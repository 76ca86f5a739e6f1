import { cityPoints, countryOf } from '../../mainscene/campaign/worldPaths';

/** The campaign's cities that mark the siege's lands on the world map, in the order in which the lands open. */
export const landCities = [0, 2, 3, 10, 9, 8, 23, 22, 26, 27, 28, 17, 16, 21];
export const landPoints = landCities.map((city) => cityPoints[city]);
/** Number of each land's country, from 1. It decides the land's colours. */
export const landCountries = landCities.map((city) => countryOf(city) + 1);
