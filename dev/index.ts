/** Names the pages, one for each file here that begins with a small letter. */
const files = Object.keys(import.meta.glob(['./[a-z]*.{ts,tsx}', '!./index.ts']));
const links = files.map((file) => {
  const name = file.slice('./'.length, file.lastIndexOf('.'));
  return Object.assign(document.createElement('a'), { href: `?page=${name}`, textContent: name });
});
document.getElementById('root')!.append(...links.flatMap((link) => [link, document.createElement('br')]));
