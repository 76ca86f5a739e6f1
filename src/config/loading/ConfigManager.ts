import { resources } from '../../engine/resources';
import { single } from '../../engine/single';

/** By grade, from 3. */
const colors = [0x72df36, 0x5cbcff, 0xf773ff, 0xff3939, 0xffcc00, 0xffcc00];

/** The runtime configuration: keys and values that come with the resources, and the colours of grades. */
export class ConfigManager {
  static get instance(): ConfigManager {
    return single(ConfigManager);
  }

  /** Absent until the first resources are there. */
  config?: Record<string, any>;

  initConfig(): void {
    this.config = resources.get('config_json');
  }

  getConfig(key: string): any {
    return this.config?.[key];
  }

  getColor(quality: number): number {
    return colors[quality - 3] ?? 0xffffff;
  }
  getColor1(quality: number): string {
    return `#${this.getColor(quality).toString(16).padStart(6, '0')}`;
  }
}
