import { cityPoints, countryOf } from '../../mainscene/campaign/worldPaths';

/**
 * Places of the siege's lands on the map of the world: cities of the campaign, in the order in which the lands open.
 */
export const landCities = [0, 2, 3, 10, 9, 8, 23, 22, 26, 27, 28, 17, 16, 21];
export const landPoints = landCities.map((city) => cityPoints[city]);
/** The country of each, from 1: it gives the land its colours. */
export const landCountries = landCities.map((city) => countryOf(city) + 1);
