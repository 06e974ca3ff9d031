import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Side } from '../../modules/game/Side';
import type { CalloutLayoutModel } from './CalloutLayoutModel';
import type { RootDisplayModel } from './display/RootDisplayModel';

/** What `CalloutLayer` follows: how far the user's cards are raised, and whether a replay shows all hands. */
export interface CalloutSurroundings {
  readonly display: Pick<RootDisplayModel, 'lift'>;
  /** The bubbles are hidden while a replay shows all hands. */
  readonly table?: { readonly isReplayHintEnabled: boolean };
}

interface CalloutLayerProps extends CalloutSurroundings {
  readonly numPlayers: number;
  readonly layouts: Readonly<Record<Side, CalloutLayoutModel>>;
  readonly renderSeat: (side: Side) => ReactNode;
}

/**
 * The sides that may have a speech bubble, by the number of players. If two bubbles overlap, the one that is
 * later in the list is in front.
 */
const SEATS: Readonly<Record<number, readonly Side[]>> = {
  2: ['South', 'North'],
  3: ['West', 'East', 'South'],
  4: ['South', 'West', 'North', 'East'],
};

const MARGIN = 18;

/** Draws the players' speech bubbles above the cards. Touches go through to the cards. */
export const CalloutLayer = observer(function CalloutLayer({
  numPlayers,
  layouts,
  display,
  table,
  renderSeat,
}: CalloutLayerProps) {
  const seats = (SEATS[numPlayers] ?? []).filter((side) => !layouts[side].isHidden);
  return (
    <View
      aria-live="polite"
      style={[
        styles.layer,
        { bottom: MARGIN + display.lift },
        table?.isReplayHintEnabled && styles.transparent,
      ]}
    >
      {seats.map((side) => (
        <View key={side} style={[styles.box, layouts[side].style]}>
          {renderSeat(side)}
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  layer: { position: 'absolute', top: MARGIN, left: MARGIN, right: MARGIN, pointerEvents: 'none' },
  transparent: { opacity: 0 },
  box: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
});
