import '../headless';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { updateRenderGroupTransforms } from 'pixi.js';
import { createServer } from '../../server/server';
import { loadViews } from '../../src/core/later';
import { Stage } from '../../src/engine/stage';
import { startClient } from '../../src/main';
import { createTool } from '../../src/tool';
import { Device } from '../device';

/** Heap after opening and closing every window 100 times, against the heap after 10 times. Runs without a browser. */
export async function reopenAll(): Promise<number> {
  // The client tells of its start, which is nothing for the table of figures.
  const { log } = console;
  console.log = () => {};
  const device = new Device(createServer(), 1136);
  globalThis.page = device.page('bench');
  /** Lets time pass until it is done. */
  const pass = async (work: Promise<unknown>) => {
    let done = false;
    const end = work.finally(() => {
      done = true;
    });
    while (!done) {
      await device.frame(16);
      // As a page does: the library notes what has changed until then.
      updateRenderGroupTransforms(Stage.instance.renderGroup, true);
    }
    return end;
  };
  await loadViews();
  Stage.instance.enableRenderGroup();
  await pass(startClient(device));
  const tool = createTool();
  await pass(tool.ready());
  const ids = await tool.ids();
  const openAll = async (times: number) => {
    for (let k = 0; k < times; k++) for (const id of ids) await pass(tool.open(id));
    return usedHeap();
  };
  const early = await openAll(10);
  const late = await openAll(90);
  console.log = log;
  return late / early;
}

function usedHeap(): number {
  setFlagsFromString('--expose-gc');
  runInNewContext('gc')();
  return process.memoryUsage().heapUsed;
}
