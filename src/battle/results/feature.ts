/*
 * Registers the two result popups by id. Their windows come from a module that is imported
 * dynamically, apart from this one.
 */
import { POP_ID_COUNTRY_WARRESULT, POP_ID_WARRESULT } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';

const views = later(() => import('./views'));

/** Results of fights. */
export const warResults = feature({
  popups: {
    [POP_ID_WARRESULT]: () => new views.WarResult(),
    [POP_ID_COUNTRY_WARRESULT]: () => new views.CountryWarResult(),
  },
});
