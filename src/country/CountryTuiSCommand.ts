/*
 * Adds pushed happenings to CountryData, shows a notice for each one outside fights, and then
 * raises the update counter.
 */
import { Functions } from '../config/functions';
import { NewsKinds } from '../config/news';
import { isOpen } from '../core/feature';
import { command } from '../core/mvc/command';
import { SceneManager } from '../core/ui/SceneManager';
import { GetGameTishiPanel } from '../widgets/log/GetGameTishiPanel';
import { CountryData } from './CountryData';
import { CountryTuiSEvent } from './CountryEvents';

/** Takes new happenings in the country. Players are told of them, except during a fight. */
export const CountryTuiSCommand = command(CountryTuiSEvent, ({ data }) => {
  // Data that isn't a list is dropped, and so is anything that comes before the country feature is
  // open.
  if (!Array.isArray(data) || !isOpen(Functions.country)) return;
  const country = CountryData.instance;
  country.addEvents(data);
  if (!SceneManager.instance.isFighting) {
    for (const { eventId } of data) GetGameTishiPanel.instance.show(eventId, NewsKinds.country);
  }
  // Raised after addEvents(), so whoever reacts to it finds the new happenings.
  country.update++;
});
