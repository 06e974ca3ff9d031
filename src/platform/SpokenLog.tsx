import type { CSSProperties } from 'react';
import { createPortal } from 'react-dom';

interface SpokenLogProps {
  readonly label: string;
  /** The newest last. */
  readonly lines: readonly { readonly id: number; readonly text: string }[];
}

/**
 * Lines that nobody sees, and that a screen reader says as they come. They stand beside the app: an open window puts
 * what lies below it out of reach, and it falls silent.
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
