import { feature, type ResourceChange } from '../core/feature';
import { CountryData } from './CountryData';

/** Levels and experience of the country's trades. */
const trade =
  (name: 'medicine' | 'fish' | 'wood') =>
  ({ itemId, number }: ResourceChange): undefined => {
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
      const { honourToday } = CountryData.instance;
      Object.assign(CountryData.instance, { honourToday: number, totalHonour: itemId });
      return honourToday;
    },
    devote({ number }) {
      const { devote } = CountryData.instance;
      CountryData.instance.devote = number;
      return devote;
    },
    work({ number }) {
      const { work } = CountryData.instance;
      CountryData.instance.work = number;
      return work;
    },
    medicine: trade('medicine'),
    fish: trade('fish'),
    wood: trade('wood'),
  },
});
