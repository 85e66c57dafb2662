type Task = () => Promise<void> | void;

/** One after the other; a failed task does not keep the others from running, and the first failure is passed on. */
export async function runTasks(tasks: readonly Task[]): Promise<void> {
  const failures: unknown[] = [];
  for (const task of tasks) {
    try {
      await task();
    } catch (error) {
      failures.push(error);
    }
  }
  if (failures.length) throw failures[0];
}
