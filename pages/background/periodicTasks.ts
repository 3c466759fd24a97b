import { logged } from './logged';

export interface PeriodicTask {
  readonly minutes: number;
  run(): unknown;
}

/** Runs tasks now and then, for as long as the page lives. One that is planned keeps its time. */
export function startPeriodicTasks(tasks: Readonly<Record<string, PeriodicTask>>): void {
  for (const [name, { minutes }] of Object.entries(tasks)) {
    void logged(`[Tessaline] 定时器 ${name} 没建上：`, async () => {
      if (await browser.alarms.get(name)) return;
      await browser.alarms.create(name, { periodInMinutes: minutes });
    });
  }
  browser.alarms.onAlarm.addListener(({ name }) => tasks[name]?.run());
}
