import { encryptionKey } from './storage';

const KEY_NAME = 'texts';
const IV_LENGTH = 12;

/** Encrypts a text so that only this browser can decrypt it. */
export async function encrypt(text: string): Promise<string> {
  const iv = crypto.getRandomValues(new Uint8Array(IV_LENGTH));
  const key = await encryptionKey(KEY_NAME);
  const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, new TextEncoder().encode(text));
  return btoa(String.fromCharCode(...iv, ...new Uint8Array(data)));
}

export async function decrypt(encrypted: string): Promise<string> {
  const bytes = Uint8Array.from(atob(encrypted), (char) => char.charCodeAt(0));
  const [iv, data] = [bytes.subarray(0, IV_LENGTH), bytes.subarray(IV_LENGTH)];
  const text = await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, await encryptionKey(KEY_NAME), data);
  return new TextDecoder().decode(text);
}
