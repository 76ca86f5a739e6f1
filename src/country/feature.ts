import { feature, type ResourceChange } from '../core/feature';
import { CountryData } from './CountryData';

/** Levels and experience of the country's trades. */
const trade =
  (name: 'medicine' | 'fish' | 'wood') =>
  ({ itemId, number }: ResourceChange): void => {
    const data = CountryData.instance;
    data[`${name}Lv`] = itemId;
    data[`${name}Exp`] = number;
    data.ziyunUpdate++;
  };

export const country = feature({
  linkRestored({ msid }) {
    CountryData.instance.msid = msid;
  },
  resources: {
    contry_exp({ itemId, number }) {
      Object.assign(CountryData.instance, { countrylv: itemId, exp: number });
    },
    honour({ itemId, number }) {
      Object.assign(CountryData.instance, { honourToday: number, totalHonour: itemId });
    },
    devote({ number }) {
      CountryData.instance.devote = number;
    },
    work({ number }) {
      CountryData.instance.work = number;
    },
    medicine: trade('medicine'),
    fish: trade('fish'),
    wood: trade('wood'),
  },
});
