import type { CSSProperties } from 'react';
import { createPortal } from 'react-dom';

interface SpokenLogProps {
  readonly label: string;
  /** The texts to say, oldest first. */
  readonly lines: readonly { readonly id: number; readonly text: string }[];
}

/**
 * Invisible text that a screen reader says as soon as a line is added. It is placed outside the app's root
 * element, because screen readers can't find anything that an open window covers.
 */
export const SpokenLog = ({ label, lines }: SpokenLogProps) =>
  createPortal(
    <div role="log" aria-label={label} style={unseen}>
      {lines.map(({ id, text }) => (
        <p key={id}>{text}</p>
      ))}
    </div>,
    document.body,
  );

const unseen: CSSProperties = {
  position: 'fixed',
  width: 1,
  height: 1,
  overflow: 'hidden',
  clipPath: 'inset(50%)',
};
