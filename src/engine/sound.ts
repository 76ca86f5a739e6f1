import { Howl } from 'howler';

/** A sound of the pack. Each start is a channel of its own, so that an effect can overlap itself. */
export interface Sound {
  /** Starts from the beginning and plays once, or for ever when `loops` is -1. */
  play(loops?: number): Channel;
  /** Stops every channel and frees the memory. The sound can't be played again: release its resource. */
  close(): void;
}

export interface Channel {
  /** From 0 to 1, which it starts with. */
  setVolume(volume: number): void;
  stop(): void;
}

/**
 * Browsers keep pages silent until they are touched first. What is asked for before that waits if it plays for ever;
 * an effect would come too late, so it is dropped.
 */
export class PageSound implements Sound {
  constructor(private howl: Howl) {}

  static load(url: string): Promise<Sound> {
    return new Promise((resolve, reject) => {
      const howl = new Howl({
        src: url,
        onload: () => resolve(new PageSound(howl)),
        onloaderror: (_, error) => reject(new Error(`no sound ${url}: ${error}`)),
      });
    });
  }

  play(loops = 1): Channel {
    const touched = navigator.userActivation?.hasBeenActive ?? true;
    if (loops !== -1 && !touched) return { setVolume() {}, stop() {} };
    const { howl } = this;
    const id = howl.play();
    howl.loop(loops === -1, id);
    return { setVolume: (volume) => howl.volume(volume, id), stop: () => howl.stop(id) };
  }

  close(): void {
    this.howl.unload();
  }
}
