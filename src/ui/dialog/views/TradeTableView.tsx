import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Suit } from '../../../core/model/Suit';
import { bind } from '../../../core/utils/bind';
import type { TradePanelConfig } from '../../../modules/round/TradePanelConfig';
import { Picture } from '../../../platform/Picture';
import { PressTarget } from '../../components/PressTarget';
import { UIButton } from '../../components/UIButton';
import { URI } from '../../display/URI';
import { Colors } from '../../theme/Colors';
import { Styles } from '../../theme/Styles';
import type { TradePanelModel } from '../TradePanelModel';

interface TradeTableViewProps {
  readonly model: TradePanelModel;
  readonly isEnabled?: boolean;
  readonly passParam: TradePanelConfig['passButton'];
  readonly onGo: () => void;
}

/** The bidding panel as rows of buttons. */
export const TradeTableView = observer(function TradeTableView({
  model,
  isEnabled = false,
  passParam,
  onGo,
}: TradeTableViewProps) {
  const { contractList, suitList, contractLabelList, suitLabelList, selectedBid } = model;

  // When the lowest possible bid changes, it is selected.
  useEffect(
    () =>
      bind(
        () => model.nextBid,
        (bid) => bid.is_pass || model.onBidChange(model.toBid(bid.bc, bid.bs)),
      ),
    [model],
  );

  return (
    <View style={styles.container}>
      <View style={styles.row}>
        {contractList.map((contract, i) => (
          <Choice
            key={contract}
            label={contractLabelList[i]}
            isFirst={i === 0}
            isEnabled={model.enabledContracts.includes(contract)}
            isSelected={selectedBid.bc === contract}
            onPress={() => model.onBidChange(model.toBid(contract, selectedBid.bs))}
          />
        ))}
      </View>
      <View style={styles.row}>
        {suitList.map((suit, i) => (
          <Choice
            key={suit}
            label={model.suitNameList[i]}
            isWide
            isEnabled={model.enabledSuits.includes(suit)}
            isSelected={selectedBid.bs === suit}
            onPress={() => model.onBidChange(model.toBid(selectedBid.bc, suit))}
          >
            {suit !== Suit.NO_TRUMP && (
              <Picture uri={URI.get(suitLabelList[i])?.uri ?? ''} width={32} height={32} />
            )}
          </Choice>
        ))}
      </View>
      <View style={styles.row}>
        <View style={styles.action}>
          <UIButton
            title={passParam.label}
            style="LIGHT"
            isEnabled={isEnabled && !passParam.isDisabled}
            onPress={passParam.callback}
          />
        </View>
        <View style={styles.action}>
          <UIButton
            title={model.labelContractGo}
            style="DARK"
            isEnabled={isEnabled && model.isCurrentBidEnabled}
            onPress={onGo}
          />
        </View>
      </View>
    </View>
  );
});

interface ChoiceProps {
  readonly label: string;
  readonly isEnabled: boolean;
  readonly isSelected: boolean;
  readonly onPress: () => void;
  /** The button is for misère, which has a longer label than the other contracts. */
  readonly isFirst?: boolean;
  /** The button is as wide as the others in its row, whatever it contains. */
  readonly isWide?: boolean;
  /** What the button shows instead of its label, for example the picture of a suit. */
  readonly children?: ReactNode;
}

const Choice = observer(function Choice(props: ChoiceProps) {
  const { label, isEnabled, isSelected, onPress, isFirst, isWide, children } = props;
  return (
    <PressTarget
      role="radio"
      aria-label={label}
      aria-checked={isSelected && isEnabled}
      disabled={!isEnabled}
      style={[
        styles.choice,
        isFirst && styles.first,
        isWide && styles.wide,
        !isEnabled && styles.disabled,
        isEnabled && isSelected && styles.selected,
      ]}
      onPress={onPress}
    >
      {children || (
        <Text
          numberOfLines={1}
          style={[
            Styles.fonts.font_16,
            { color: !isEnabled ? Colors.muted : isSelected ? 'white' : Colors.text },
          ]}
        >
          {label}
        </Text>
      )}
    </PressTarget>
  );
});

const styles = StyleSheet.create({
  container: { gap: 4 },
  row: { flexDirection: 'row', gap: 4 },
  choice: {
    height: 46,
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.secondary,
    borderRadius: 4,
  },
  first: { flexBasis: 80 },
  wide: { flexBasis: 0 },
  disabled: { backgroundColor: '#ececec', borderColor: '#ececec' },
  selected: { backgroundColor: Colors.secondary },
  action: { flex: 1 },
});
