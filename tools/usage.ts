/** If the program was started with `--help`, prints how to use it and ends it. */
export function printUsage(text: string): void {
  if (!process.argv.includes('--help')) return;
  console.log(text.trim());
  process.exit();
}
