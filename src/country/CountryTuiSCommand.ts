import { Functions } from '../config/functions';
import { NewsKinds } from '../config/news';
import { isOpen } from '../core/feature';
import { SceneManager } from '../core/ui/SceneManager';
import { GetGameTishiPanel } from '../widgets/log/GetGameTishiPanel';
import { CountryData } from './CountryData';
import type { CountryTuiSEvent } from './CountryEvents';

/** Takes new happenings in the country. Players are told of them, except during a fight. */
export class CountryTuiSCommand {
  execute({ data }: CountryTuiSEvent): void {
    if (!Array.isArray(data) || !isOpen(Functions.country)) return;
    const country = CountryData.instance;
    country.addEvents(data);
    if (!SceneManager.instance.isFighting) {
      for (const { eventId } of data) GetGameTishiPanel.instance.show(eventId, NewsKinds.country);
    }
    country.update++;
  }
}
