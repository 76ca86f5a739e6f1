import { POP_ID_COUNTRY_WARRESULT, POP_ID_WARRESULT } from '../../core/constants';
import { feature } from '../../core/feature';
import { CountryWarResult } from './CountryWarResult';
import { WarResult } from './WarResult';

/** Results of fights. */
export const warResults = feature({
  popups: {
    [POP_ID_WARRESULT]: () => new WarResult(),
    [POP_ID_COUNTRY_WARRESULT]: () => new CountryWarResult(),
  },
});
