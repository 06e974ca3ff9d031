import { observer } from 'mobx-react-lite';
import { Suspense } from 'react';
import { Surface } from '../../platform/Surface';
import { PANE_KINDS, type Pane } from './Pane';
import type { ScreenStack } from './ScreenStack';

/**
 * Shows all open panes. What lies below a pane can't be used, unless that pane is passable, but it stays
 * mounted and keeps its state.
 */
export const ScreenStackView = observer(({ stack }: { stack: ScreenStack }) => {
  const panes = PANE_KINDS.flatMap((kind) => stack.panes.filter((pane) => pane.kind === kind));
  const open = panes.filter((pane) => !pane.isLeaving);
  const top = open.findLastIndex((pane) => !pane.isPassable);
  const screen = open.findLast((pane) => pane.kind === 'SCREEN');
  return panes.map((pane) => (
    <Surface
      key={pane.id}
      isReachable={open.indexOf(pane) >= top && !pane.isLeaving}
      isCovered={pane.kind === 'SCREEN' && pane !== screen && !pane.isLeaving}
      isPassable={pane.isPassable}
      isLeaving={pane.isLeaving}
      outside={pane.isAnimated && !pane.isPassable ? OUTSIDE[pane.kind] : undefined}
    >
      <Suspense>{pane.view}</Suspense>
    </Surface>
  ));
});

/** The style from which a pane is animated when it opens, and to which it returns when it closes. */
const OUTSIDE: Record<Pane['kind'], Keyframe> = {
  SCREEN: { transform: 'translateX(30%)', opacity: 0 },
  WINDOW: { transform: 'translateY(10%)', opacity: 0 },
  LAYER: { transform: 'scale(1.1)', opacity: 0 },
};
