/** Asked with `--help`, a program tells how it is used, and does nothing else. */
export function printUsage(text: string): void {
  if (!process.argv.includes('--help')) return;
  console.log(text.trim());
  process.exit();
}
